#include "zqBirdFlight.h"

#include "zqBirdFlightVisualizer.h"

zqBirdFlight::zqBirdFlight(QObject* parent)
    : zqAbstractGame("birdFlightGame", tr("Zozid Ozev"), std::make_unique<zqBirdFlightVisualizer>(),
        {{Qt::Key_Space, zqGamepad::B, "Any Key", "Fly"}, {Qt::Key_Space, zqGamepad::Others}}, parent)
{
}
