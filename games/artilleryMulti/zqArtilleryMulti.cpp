#include "zqArtilleryMulti.h"

#include "zqArtilleryMultiVisualizer.h"

zqArtilleryMulti::zqArtilleryMulti(QObject* parent)
    : zqAbstractGame("artilleryMultiGame", tr("Rara Ridi-Zuza 2"), std::make_unique<zqArtilleryMultiVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, "Left", "Aim Higher"}, {Qt::Key_Right, zqGamepad::Right, "Right", "Aim Lower"},
            {Qt::Key_Space, zqGamepad::B, "Space", "Hold for force, let go to fire"}},
        parent)
{
}
