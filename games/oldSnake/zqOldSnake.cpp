#include "zqOldSnake.h"

#include "zqOldSnakeVisualizer.h"

zqOldSnake::zqOldSnake(QObject* parent)
    : zqAbstractGame("snakeGame", tr("Serpent A"), std::make_unique<zqOldSnakeVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, "Left", "Left"}, {Qt::Key_Right, zqGamepad::Right, "Right", "Right"},
            {Qt::Key_Up, zqGamepad::Up, "Up", "Up"}, {Qt::Key_Down, zqGamepad::Down, "Down", "Down"}},
        parent)
{
}
