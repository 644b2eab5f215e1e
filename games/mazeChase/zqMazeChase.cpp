#include "zqMazeChase.h"

#include "zqMazeChaseVisualizer.h"

static std::vector<zqGameKey> runnerKeys()
{
    return {{Qt::Key_Left, zqGamepad::Left, "Left", "Left"}, {Qt::Key_Right, zqGamepad::Right, "Right", "Right"},
        {Qt::Key_Up, zqGamepad::Up, "Up", "Up"}, {Qt::Key_Down, zqGamepad::Down, "Down", "Down"}};
}

zqMazeChase::zqMazeChase(QObject* parent)
    : zqAbstractGame(
        "mazeChaseGame", tr("Daradaro A"), std::make_unique<zqMazeChaseVisualizer>(NewMazeChase), runnerKeys(), parent)
{
}

zqOldMazeChase::zqOldMazeChase(QObject* parent)
    : zqAbstractGame("oldMazeChaseGame", tr("Daradaro B"), std::make_unique<zqMazeChaseVisualizer>(OldMazeChase),
        runnerKeys(), parent)
{
}
