#include "zqSpiralFighterGame.h"

#include "zqSpiralFighterVisualizer.h"

zqSpiralFighterGame::zqSpiralFighterGame(QObject* parent)
    : zqAbstractGame("spiralFighterGame", tr("Dezare Zadurer"), std::make_unique<zqSpiralFighterVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, "Left", "Turn Left"}, {Qt::Key_Right, zqGamepad::Right, "Right", "Turn Right"},
            {Qt::Key_Space, zqGamepad::B, "Space", "Fire"},
            {Qt::Key_Return, zqGamepad::A, "Enter", "Curl the other way"}},
        parent)
{
}
