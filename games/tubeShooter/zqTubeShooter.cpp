#include "zqTubeShooter.h"

#include "zqTubeShooterVisualizer.h"

zqTubeShooter::zqTubeShooter(QObject* parent)
    : zqAbstractGame("tubeShooterGame", tr("Ruzurev"), std::make_unique<zqTubeShooterVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, "Left", "Fly Left"}, {Qt::Key_Right, zqGamepad::Right, "Right", "Fly Right"},
            {Qt::Key_Up, zqGamepad::Up, "Up", "Hurry"}, {Qt::Key_Down, zqGamepad::Down, "Down", "Hold Back"},
            {Qt::Key_Space, zqGamepad::B, "Space", "Fire"}},
        parent)
{
}
