#include "zqAvoid.h"

#include "zqAvoidVisualizer.h"

zqAvoid::zqAvoid(QObject* parent)
    : zqLuaGame("avoid", tr("Avoid"), std::make_unique<zqAvoidVisualizer>(),
        {{Qt::Key_Left, "OnKeyLeft", zqGamepad::Left, tr("Left"), tr("Move Left")},
            {Qt::Key_Right, "OnKeyRight", zqGamepad::Right, tr("Right"), tr("Move Right")}},
        parent)
{
}
