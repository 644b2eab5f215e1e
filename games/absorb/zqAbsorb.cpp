#include "zqAbsorb.h"

#include "zqAbsorbVisualizer.h"

zqAbsorb::zqAbsorb(QObject* parent)
    : zqAbstractGame("Absorb", tr("Absorb"), std::make_unique<zqAbsorbVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, tr("Left"), tr("Move Left")},
            {Qt::Key_Right, zqGamepad::Right, tr("Right"), tr("Move Right")},
            {Qt::Key_Up, zqGamepad::Up, tr("Up"), tr("Move Up")},
            {Qt::Key_Down, zqGamepad::Down, tr("Down"), tr("Move Down")}},
        parent)
{
}
