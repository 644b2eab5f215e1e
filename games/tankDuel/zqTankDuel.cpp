#include "zqTankDuel.h"

#include "zqTankDuelVisualizer.h"

zqTankDuel::zqTankDuel(QObject* parent)
    : zqAbstractGame("tankDuelGame", tr("Ravu Vuri"), std::make_unique<zqTankDuelVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, "Left", "Rotate Left"},
            {Qt::Key_Right, zqGamepad::Right, "Right", "Rotate Right"},
            {Qt::Key_Up, zqGamepad::Up, "Up", "Move Forward"}, {Qt::Key_Down, zqGamepad::Down, "Down", "Move Backward"},
            {Qt::Key_Space, zqGamepad::B, "Space", "Fire"}},
        parent)
{
}
