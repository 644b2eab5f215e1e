#include "zqPegs.h"

#include "zqPegsVisualizer.h"

zqPegs::zqPegs(QObject* parent)
    : zqAbstractGame("templateGame", tr("Vorud Eru"), std::make_unique<zqPegsVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, "Left", "Rotate Left"},
            {Qt::Key_Right, zqGamepad::Right, "Right", "Rotate Right"},
            {Qt::Key_Space, zqGamepad::B, "Space", "Shoot"}},
        parent)
{
}
