#include "zqGemMiner.h"

#include "zqGemMinerVisualizer.h"

zqGemMiner::zqGemMiner(QObject* parent)
    : zqAbstractGame("gemMinerGame", tr("DEZ Udavo"), std::make_unique<zqGemMinerVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, "Left", "Rotate Left"},
            {Qt::Key_Right, zqGamepad::Right, "Right", "Rotate Right"},
            {Qt::Key_Up, zqGamepad::Up, "Up", "Use thrust"}},
        parent)
{
}
