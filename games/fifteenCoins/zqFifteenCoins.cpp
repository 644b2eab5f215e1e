#include "zqFifteenCoins.h"

#include "zqFifteenCoinsVisualizer.h"

zqFifteenCoins::zqFifteenCoins(QObject* parent)
    : zqAbstractGame("fifteenCoins", tr("Fifteen Coins"), std::make_unique<zqFifteenCoinsVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, tr("Left"), tr("Move Left")},
            {Qt::Key_Right, zqGamepad::Right, tr("Right"), tr("Move Right")}},
        parent)
{
}
