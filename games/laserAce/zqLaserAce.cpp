#include "zqLaserAce.h"

#include "zqLaserAceVisualizer.h"

zqLaserAce::zqLaserAce(QObject* parent)
    : zqAbstractGame("laserAceGame", tr("Zudid Ozo"), std::make_unique<zqLaserAceVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, "Left", "Left"}, {Qt::Key_Right, zqGamepad::Right, "Right", "Right"},
            {Qt::Key_Up, zqGamepad::Up, "Up", "Up"}, {Qt::Key_Down, zqGamepad::Down, "Down", "Down"},
            {Qt::Key_Space, zqGamepad::B, "Space", "Shoot "}, {Qt::Key_B, zqGamepad::X, "B", "Bomb"}},
        parent)
{
}
