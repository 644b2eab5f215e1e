#include "zqMoonLander.h"

#include "zqMoonLanderVisualizer.h"

zqMoonLander::zqMoonLander(QObject* parent)
    : zqAbstractGame("moonLanderGame", tr("Moonlander"), std::make_unique<zqMoonLanderVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, "Left", "Tilt left"}, {Qt::Key_Right, zqGamepad::Right, "Right", "Tilt right"},
            {Qt::Key_Up, zqGamepad::B, "Up", "Activate thrusters"}},
        parent)
{
}
