#include "zqBingBong.h"

#include "zqBingBongVisualizer.h"

zqBingBong::zqBingBong(QObject* parent)
    : zqAbstractGame("BingBong", tr("Vada Diri"), std::make_unique<zqBingBongVisualizer>(),
        {{Qt::Key_Space, zqGamepad::B, tr("Space"), tr("Deceleration")}}, parent)
{
}
