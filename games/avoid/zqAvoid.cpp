#include "zqAvoid.h"

#include "zqAvoidVisualizer.h"

zqAvoid::zqAvoid(QObject* parent)
    : zqAbstractGame("avoid", tr("Avoid"), std::make_unique<zqAvoidVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, tr("Left"), tr("Move Left")},
            {Qt::Key_Right, zqGamepad::Right, tr("Right"), tr("Move Right")}},
        parent)
{
}
