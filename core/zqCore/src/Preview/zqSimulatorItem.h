#pragma once

#include "zqLightPainter.h"

#include <QColor>
#include <QElapsedTimer>
#include <QPointer>
#include <QQuickItem>
#include <QThreadPool>
#include <QTimer>

class zqSimulatorEngine;

/// The live preview: what the beam does right now, as light on a dark wall. `ZqSimulatorItem` in QML.
/// The square from -1 to 1 fills the shorter side and stands in the middle. The pictures are painted on a thread of
/// their own, one at a time, so that the window is free to answer.
class zqSimulatorItem : public QQuickItem
{
    Q_OBJECT
    /// While false, the last picture stays.
    Q_PROPERTY(bool running MEMBER m_isRunning WRITE setRunning NOTIFY runningChanged)
    Q_PROPERTY(QColor backgroundColor MEMBER m_backgroundColor WRITE setBackgroundColor NOTIFY colorsChanged)
    Q_PROPERTY(QColor gridColor MEMBER m_gridColor WRITE setGridColor NOTIFY colorsChanged)
public:
    static constexpr int LargestPicture = 1000; ///< pixels along the longer side; larger items are scaled up

    explicit zqSimulatorItem(QQuickItem* parent = nullptr);

    /// Makes the type known to QML; its items show this engine.
    static void registerType(zqSimulatorEngine* engine);

    void setRunning(bool running);
    void setBackgroundColor(const QColor& color);
    void setGridColor(const QColor& color);

signals:
    void runningChanged();
    void colorsChanged();

protected:
    QSGNode* updatePaintNode(QSGNode* old, UpdatePaintNodeData*) override;
    void itemChange(ItemChange change, const ItemChangeData& data) override;
    void geometryChanged(const QRectF& now, const QRectF& before) override;

private:
    /// What lies behind the light.
    struct Wall
    {
        QImage picture() const;

        QSize size;
        QColor color;
        QColor gridColor;
        zqVertexFrame grid; ///< pairs of points, a line each
    };

    void followState();
    void refresh();
    void repaintBackground();
    void paint();
    void takePicture(const QImage& picture, bool isGlowing);
    bool isShown() const;
    QSize pictureSize() const;
    Wall wall() const;

    QPointer<zqSimulatorEngine> m_engine;
    QTimer m_timer; ///< to the next picture when no frame brings one
    QElapsedTimer m_sinceLast; ///< picture was begun
    bool m_isRunning = true;
    bool m_isBackgroundOld = true;
    QSize m_size; ///< of the picture
    QColor m_backgroundColor{5, 5, 8};
    QColor m_gridColor{38, 42, 52};
    QImage m_picture; ///< the latest one
    bool m_isNew = false; ///< the window has yet to take it over; the next one takes the place of the one before
    bool m_isGlowing = false; ///< it has light that will fade
    bool m_isPainting = false; ///< from the order of a picture until it is there

    // The painting thread's own while it paints.
    zqLightPainter m_painter;
    zqVertexFrame m_points; ///< the beam's latest past
    float m_age = 0; ///< of its last point, seconds
    QThreadPool m_thread; ///< the last member, so that it ends first
};
