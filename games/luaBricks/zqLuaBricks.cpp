#include "zqLuaBricks.h"

#include "zqLuaBricksVisualizer.h"

zqLuaBricks::zqLuaBricks(QObject* parent)
    : zqAbstractGame("bricksBGame", tr("Zevozar B"), std::make_unique<zqLuaBricksVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, tr("Left"), tr("Left")},
            {Qt::Key_Right, zqGamepad::Right, tr("Right"), tr("Right")}},
        parent)
{
}
