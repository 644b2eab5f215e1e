#include "zqCapsules.h"

#include "zqCapsulesVisualizer.h"

zqCapsules::zqCapsules(QObject* parent)
    : zqAbstractGame("templateGame", tr("Dr. Rovovod"), std::make_unique<zqCapsulesVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, "Left", "Move Left"}, {Qt::Key_Right, zqGamepad::Right, "Right", "Move Right"},
            {Qt::Key_Up, zqGamepad::Up, "Up", "Turn"}, {Qt::Key_Down, zqGamepad::Down, "Down", "Move Down"},
            {Qt::Key_Space, zqGamepad::B, "Space", "Turn"}, {Qt::Key_B, zqGamepad::X, "B", "Turn"}},
        parent)
{
}
