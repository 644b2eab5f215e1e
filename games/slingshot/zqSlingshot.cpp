#include "zqSlingshot.h"

#include "zqSlingshotVisualizer.h"

zqSlingshot::zqSlingshot(QObject* parent)
    : zqAbstractGame("SlingshotGame", tr("Dedar Ereviz"), std::make_unique<zqSlingshotVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, "Left", "Move Left"}, {Qt::Key_Right, zqGamepad::Right, "Right", "Move Right"},
            {Qt::Key_Up, zqGamepad::Up, "Up", "Move Up"}, {Qt::Key_Down, zqGamepad::Down, "Down", "Move Down"},
            {Qt::Key_Space, zqGamepad::B, "Space", "Fire"}},
        parent)
{
}
