#include "zqArrow.h"

#include "zqArrowVisualizer.h"

zqArrow::zqArrow(QObject* parent)
    : zqAbstractGame("arrow", tr("Arrow"), std::make_unique<zqArrowVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, tr("Left"), tr("Move Left")},
            {Qt::Key_Right, zqGamepad::Right, tr("Right"), tr("Move Right")}},
        parent)
{
}
