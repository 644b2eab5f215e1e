#include "zqStarShip.h"

#include "zqStarShipVisualizer.h"

zqStarShip::zqStarShip(QObject* parent)
    : zqAbstractGame("starShipGame", tr("Vezizazi Rodaze"), std::make_unique<zqStarShipVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, "Left", "Left"}, {Qt::Key_Right, zqGamepad::Right, "Right", "Right"},
            {Qt::Key_Up, zqGamepad::Up, "Up", "Up"}, {Qt::Key_Down, zqGamepad::Down, "Down", "Down"},
            {Qt::Key_Space, zqGamepad::B, "Space", "Fire"}},
        parent)
{
}
