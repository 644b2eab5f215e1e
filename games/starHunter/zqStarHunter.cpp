#include "zqStarHunter.h"

#include "zqStarHunterVisualizer.h"

zqStarHunter::zqStarHunter(QObject* parent)
    : zqAbstractGame("starHunterGame", tr("Zovu Vudedu"), std::make_unique<zqStarHunterVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, "Left", "Left"}, {Qt::Key_Right, zqGamepad::Right, "Right", "Right"},
            {Qt::Key_Up, zqGamepad::Up, "Up", "Up"}, {Qt::Key_Down, zqGamepad::Down, "Down", "Down"},
            {Qt::Key_Space, zqGamepad::B, "Space", "Fire"}},
        parent)
{
}
