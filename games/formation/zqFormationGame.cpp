#include "zqFormationGame.h"

#include "zqFormationVisualizer.h"

zqFormationGame::zqFormationGame(QObject* parent)
    : zqAbstractGame("FormationGame", tr("Formation"), std::make_unique<zqFormationVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, "Left", "Move Left"}, {Qt::Key_Right, zqGamepad::Right, "Right", "Move Right"},
            {Qt::Key_Space, zqGamepad::B, "Space", "Fire"}},
        parent)
{
}
