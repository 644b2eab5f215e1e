#pragma once

#include "Chance.h"

#include <QPointF>
#include <QTimer>

class QQuickItem;
class QQuickWindow;

/// The guest's hands on mouse and keyboard. What takes a while goes on by itself.
class Hands : public QObject
{
public:
    explicit Hands(Chance& chance);

    void clickAnywhere();
    /// Any button, slider, tile, field of the page on show, or now and then of the whole window.
    void useControl();
    /// Draws with the mouse button held.
    void beginStroke();
    void pressKey();
    /// As games need it.
    void holdKey();

    static QQuickWindow* window();

private:
    void type();
    void moveOn();

    Chance& m_chance;
    QTimer m_strokeTimer;
    int m_strokePoints = 0; ///< still to come
    QPointF m_place;
    QPointF m_direction; ///< pixels from point to point
};
