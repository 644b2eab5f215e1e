#include "zqAsteroidField.h"

#include "zqAsteroidFieldVisualizer.h"

zqAsteroidField::zqAsteroidField(QObject* parent)
    : zqAbstractGame("asteroidFieldGame", tr("Zurazizuv"), std::make_unique<zqAsteroidFieldVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, "Left", "Left/Counter Clockwise"},
            {Qt::Key_Right, zqGamepad::Right, "Right", "Right/Clockwise"}, {Qt::Key_Up, zqGamepad::Up, "Up", "Thrust"},
            {Qt::Key_Space, zqGamepad::B, "Space", "Fire"}, {Qt::Key_X, zqGamepad::X, "X", "Hyperspace"}},
        parent)
{
}
