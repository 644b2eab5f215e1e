#pragma once

#include "zqGamepad.h"

#include <QMap>
#include <QStringList>

#include <vector>

class zqAbstractGame;
struct zqGameKey;

/// Lets a game be played with a gamepad: buttons become the keys that the game knows.
class zqGamepadCtrl : public QObject
{
    Q_OBJECT
    Q_PROPERTY(QStringList buttonDescriptions READ buttonDescriptions CONSTANT)
public:
    zqGamepadCtrl(zqAbstractGame* game, const std::vector<zqGameKey>& keys);

    /// Pairs: the name of a button, then what it does; in the order of zqGamepad::Button.
    const QStringList& buttonDescriptions() const { return m_buttonDescriptions; }

public slots:
    /// Start and Select toggle play, any button starts it; while the game plays, the others are keys.
    void pressButton(zqGamepad::Button button, bool pressed);

signals:
    void keyPressed(int key, bool pressed);

private:
    zqAbstractGame* m_game;
    QMap<zqGamepad::Button, Qt::Key> m_keys;
    QStringList m_buttonDescriptions;
};
