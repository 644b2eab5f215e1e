#include "zqWormhole.h"

#include "zqWormholeVisualizer.h"

zqWormhole::zqWormhole(QObject* parent)
    : zqAbstractGame("wormholeGame", tr("Geosphere"), std::make_unique<zqWormholeVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, "Left", "Fly Left"}, {Qt::Key_Right, zqGamepad::Right, "Right", "Fly Right"},
            {Qt::Key_Space, zqGamepad::B, "Space", "Fire"}},
        parent)
{
}
