#include "zqZariGame.h"

#include "zqZariVisualizer.h"

zqZariGame::zqZariGame(QObject* parent)
    : zqAbstractGame("zariGame", tr("Zari"), std::make_unique<zqZariVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, "Left", "Move Left"}, {Qt::Key_Right, zqGamepad::Right, "Right", "Move Right"},
            {Qt::Key_Up, zqGamepad::Up, "Up", "Fly"}, {Qt::Key_Down, zqGamepad::Down, "Down", "Drop bomb"},
            {Qt::Key_Space, zqGamepad::B, "Space", "Fire"}},
        parent)
{
}
