#include "zqRingCastle.h"

#include "zqRingCastleVisualizer.h"

zqRingCastle::zqRingCastle(QObject* parent)
    : zqAbstractGame("ringCastleGame", tr("Castle"), std::make_unique<zqRingCastleVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, "Left", "Turn Left"}, {Qt::Key_Right, zqGamepad::Right, "Right", "Turn Right"},
            {Qt::Key_Space, zqGamepad::B, "Space", "Fire"}, {Qt::Key_Up, zqGamepad::A, "Up", "Throw a closed wall"}},
        parent)
{
}
