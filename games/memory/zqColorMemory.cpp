#include "zqColorMemory.h"

zqColorMemory::zqColorMemory(QObject* parent)
    : zqAbstractGame("colorMemoryGame", tr("Memory"), parent)
{
    using Engine = zqColorMemoryVisualizer;
    const auto select = [this](void (Engine::*button)()) {
        return [this, button](bool pressed) {
            if (pressed)
                (m_engine.get()->*button)();
        };
    };
    setKeys({{Qt::Key_Left, select(&Engine::selectLeft), zqGamepad::Left, "Left", "Left"},
        {Qt::Key_Right, select(&Engine::selectRight), zqGamepad::Right, "Right", "Right"},
        {Qt::Key_Up, select(&Engine::selectUp), zqGamepad::Up, "Up", "Up"},
        {Qt::Key_Down, select(&Engine::selectDown), zqGamepad::Down, "Down", "Down"}});
}
