#include "zqSerpent.h"

#include "zqSerpentVisualizer.h"

zqSerpent::zqSerpent(QObject* parent)
    : zqAbstractGame("snakeGame", tr("Serpent B"), std::make_unique<zqSerpentVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, "Left", "Left"}, {Qt::Key_Right, zqGamepad::Right, "Right", "Right"},
            {Qt::Key_Up, zqGamepad::Up, "Up", "Up"}, {Qt::Key_Down, zqGamepad::Down, "Down", "Down"}},
        parent)
{
}
