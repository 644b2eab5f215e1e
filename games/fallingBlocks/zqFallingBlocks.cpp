#include "zqFallingBlocks.h"

#include "zqFallingBlocksVisualizer.h"

static std::vector<zqGameKey> blockKeys()
{
    return {{Qt::Key_Left, zqGamepad::Left, "Left", "Left"}, {Qt::Key_Right, zqGamepad::Right, "Right", "Right"},
        {Qt::Key_Up, zqGamepad::B, "Up", "Rotate"}, {Qt::Key_Down, zqGamepad::Down, "Down", "Pull Down"}};
}

zqFallingBlocks::zqFallingBlocks(QObject* parent)
    : zqAbstractGame("fallingBlocksGame", tr("Zariravov A"),
        std::make_unique<zqFallingBlocksVisualizer>(NewFallingBlocks), blockKeys(), parent)
{
}

zqOldFallingBlocks::zqOldFallingBlocks(QObject* parent)
    : zqAbstractGame("oldFallingBlocksGame", tr("Zariravov B"),
        std::make_unique<zqFallingBlocksVisualizer>(OldFallingBlocks), blockKeys(), parent)
{
}
