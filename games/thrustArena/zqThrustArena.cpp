#include "zqThrustArena.h"

#include "zqThrustArenaVisualizer.h"

zqThrustArena::zqThrustArena(QObject* parent)
    : zqAbstractGame("thrustArenaGame", tr("Zivave Deder"), std::make_unique<zqThrustArenaVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, "Left", "Rotate Left"},
            {Qt::Key_Right, zqGamepad::Right, "Right", "Rotate Right"},
            {Qt::Key_Up, zqGamepad::Up, "Up", "Use thrusters"}, {Qt::Key_Space, zqGamepad::B, "Space", "Shoot"}},
        parent)
{
}
