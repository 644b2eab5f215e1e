#include "zqBubbleShoot.h"

#include "zqBubbleShootVisualizer.h"

zqBubbleShoot::zqBubbleShoot(QObject* parent)
    : zqAbstractGame("templateGame", tr("Durazi-Zezu"), std::make_unique<zqBubbleShootVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, "Left", "Rotate Left"},
            {Qt::Key_Right, zqGamepad::Right, "Right", "Rotate Right"},
            {Qt::Key_Space, zqGamepad::B, "Space", "Shoot"}},
        parent)
{
}
