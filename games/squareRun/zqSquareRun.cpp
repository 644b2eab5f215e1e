#include "zqSquareRun.h"

#include "zqSquareRunVisualizer.h"

zqSquareRun::zqSquareRun(QObject* parent)
    : zqAbstractGame("squareRun", tr("Vizerovoze Veze"), std::make_unique<zqSquareRunVisualizer>(),
        {{Qt::Key_Up, zqGamepad::B, tr("Up"), tr("Jump")}}, parent)
{
}
