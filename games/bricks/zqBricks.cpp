#include "zqBricks.h"

#include "zqBricksVisualizer.h"

zqBricks::zqBricks(QObject* parent)
    : zqAbstractGame("bricksAGame", tr("Zevozar A"), std::make_unique<zqBricksVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, "Left", "Left"}, {Qt::Key_Right, zqGamepad::Right, "Right", "Right"}}, parent)
{
}
