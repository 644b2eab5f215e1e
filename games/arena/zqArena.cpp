#include "zqArena.h"

#include "zqArenaVisualizer.h"

zqArena::zqArena(QObject* parent)
    : zqAbstractGame("templateGame", tr("Arena"), std::make_unique<zqArenaVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, "Left", "Left"}, {Qt::Key_Right, zqGamepad::Right, "Right", "Right"},
            {Qt::Key_Up, zqGamepad::Up, "Up", "Up"}, {Qt::Key_Down, zqGamepad::Down, "Down", "Down"},
            {Qt::Key_Space, zqGamepad::B, "Space", "Fire"}},
        parent)
{
}
