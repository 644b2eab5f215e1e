#include "zqSoldier.h"

#include "zqSoldierVisualizer.h"

zqSoldier::zqSoldier(QObject* parent)
    : zqAbstractGame("soldierGame", tr("ZQ Force"), std::make_unique<zqSoldierVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, "Left", "Left"}, {Qt::Key_Right, zqGamepad::Right, "Right", "Right"},
            {Qt::Key_Up, zqGamepad::Up, "Up", "Up"}, {Qt::Key_Down, zqGamepad::Down, "Down", "Down"},
            {Qt::Key_Space, zqGamepad::B, "Space", "Shoot "}, {Qt::Key_B, zqGamepad::X, "B", "Grenade"}},
        parent)
{
}
