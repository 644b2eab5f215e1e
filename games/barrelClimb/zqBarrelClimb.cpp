#include "zqBarrelClimb.h"

#include "zqBarrelClimbVisualizer.h"

zqBarrelClimb::zqBarrelClimb(QObject* parent)
    : zqAbstractGame("barrelClimbGame", tr("Zode Vavive"), std::make_unique<zqBarrelClimbVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, "Left", "Move Left"}, {Qt::Key_Right, zqGamepad::Right, "Right", "Move Right"},
            {Qt::Key_Up, zqGamepad::Up, "Up", "Move Up"}, {Qt::Key_Down, zqGamepad::Down, "Down", "Move Down"},
            {Qt::Key_Space, zqGamepad::B, "Space", "Jump"}},
        parent)
{
    auto* engine = static_cast<zqBarrelClimbVisualizer*>(getVisualizer());
    const auto follow = [this, engine] {
        const zqAbstractGameVisualizer::Lock lock(engine);
        set_levelIndex(engine->level());
    };
    connect(engine, &zqBarrelClimbVisualizer::levelReached, this, follow, Qt::QueuedConnection);
}
