#include "zqLaserRacer.h"

#include "zqLaserRacerVisualizer.h"

// While the laser is on, Escape makes it dark: the menu opens on Backspace, too.
zqLaserRacer::zqLaserRacer(QObject* parent)
    : zqAbstractGame("laserRacer", tr("Dovar Evero"), std::make_unique<zqLaserRacerVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, "Left", "Left"}, {Qt::Key_Right, zqGamepad::Right, "Right", "Right"},
            {Qt::Key_Up, zqGamepad::Up, "Up", "Accelerate"}, {Qt::Key_Down, zqGamepad::Down, "Down", "Brake"},
            {Qt::Key_Return, zqGamepad::B, "Enter", "Select"}, {Qt::Key_Backspace, zqGamepad::X, "Backspace", "Menu"},
            {Qt::Key_Escape}},
        parent)
{
}
