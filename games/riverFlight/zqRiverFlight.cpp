#include "zqRiverFlight.h"

#include "zqRiverFlightVisualizer.h"

zqRiverFlight::zqRiverFlight(QObject* parent)
    : zqAbstractGame("riverFlightGame", tr("Daruz Ozadi"), std::make_unique<zqRiverFlightVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, "Left", "Left"}, {Qt::Key_Right, zqGamepad::Right, "Right", "Right"},
            {Qt::Key_Space, zqGamepad::B, "Space", "Shoot"}},
        parent)
{
}
