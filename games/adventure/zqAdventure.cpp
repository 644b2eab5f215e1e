#include "zqAdventure.h"

#include "zqAdventureVisualizer.h"

zqAdventure::zqAdventure(QObject* parent)
    : zqAbstractGame("adventureGame", tr("Corvane Dungeon"), std::make_unique<zqAdventureVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, "Left", "Move Left"}, {Qt::Key_Right, zqGamepad::Right, "Right", "Move Right"},
            {Qt::Key_Up, zqGamepad::Up, "Up", "Move Up"}, {Qt::Key_Down, zqGamepad::Down, "Down", "Move Down"},
            {Qt::Key_Space, zqGamepad::B, "Space", "Shoot"}},
        parent)
{
}
