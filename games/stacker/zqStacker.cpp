#include "zqStacker.h"

#include "zqStackerVisualizer.h"

zqStacker::zqStacker(QObject* parent)
    : zqAbstractGame("stackerGame", tr("Stacker"), std::make_unique<zqStackerVisualizer>(),
        {{Qt::Key_Space, zqGamepad::B, "Any Key", "Place Blocks"}, {Qt::Key_Space, zqGamepad::Others}}, parent)
{
}
