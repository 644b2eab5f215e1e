#include "zqMissileDefence.h"

#include "zqMissileDefenceVisualizer.h"

zqMissileDefence::zqMissileDefence(QObject* parent)
    : zqAbstractGame("missileDefenceGame", tr("Zeriv Edorozi A"), std::make_unique<zqMissileDefenceVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, "Left", "Left"}, {Qt::Key_Right, zqGamepad::Right, "Right", "Right"},
            {Qt::Key_Up, zqGamepad::Up, "Up", "Up"}, {Qt::Key_Down, zqGamepad::Down, "Down", "Down"},
            {Qt::Key_Space, zqGamepad::B, "Space", "Fire"}, {Qt::Key_B, zqGamepad::A, "B", "Bomb"}},
        parent)
{
}
