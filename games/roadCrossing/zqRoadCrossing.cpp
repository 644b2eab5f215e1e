#include "zqRoadCrossing.h"

#include "zqRoadCrossingVisualizer.h"

zqRoadCrossing::zqRoadCrossing(QObject* parent)
    : zqAbstractGame("roadCrossingGame", tr("Dozid Azoz"), std::make_unique<zqRoadCrossingVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, "Left", "Left"}, {Qt::Key_Right, zqGamepad::Right, "Right", "Right"},
            {Qt::Key_Up, zqGamepad::Up, "Up", "Up"}, {Qt::Key_Down, zqGamepad::Down, "Down", "Down"}},
        parent)
{
}
