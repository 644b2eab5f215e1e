#include "zqJewels.h"

#include "zqJewelsVisualizer.h"

zqJewels::zqJewels(QObject* parent)
    : zqAbstractGame("templateGame", tr("Rezavedar"), std::make_unique<zqJewelsVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, "Left", "Move Left"}, {Qt::Key_Right, zqGamepad::Right, "Right", "Move Right"},
            {Qt::Key_Up, zqGamepad::Up, "Up", "Move Up"}, {Qt::Key_Down, zqGamepad::Down, "Down", "Move Down"},
            {Qt::Key_Space, zqGamepad::B, "Space", "Select Jewel"}},
        parent)
{
}
