#include "zqColorMemory.h"

#include "zqColorMemoryVisualizer.h"

zqColorMemory::zqColorMemory(QObject* parent)
    : zqAbstractGame("colorMemoryGame", tr("Memory"), std::make_unique<zqColorMemoryVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, "Left", "Left"}, {Qt::Key_Right, zqGamepad::Right, "Right", "Right"},
            {Qt::Key_Up, zqGamepad::Up, "Up", "Up"}, {Qt::Key_Down, zqGamepad::Down, "Down", "Down"}},
        parent)
{
}
