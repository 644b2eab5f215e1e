#include "zqRoadChase.h"

#include "zqRoadChaseVisualizer.h"

zqRoadChase::zqRoadChase(QObject* parent)
    : zqAbstractGame("roadChaseGame", tr("Redoraz Uvave"), std::make_unique<zqRoadChaseVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, "Left", "Move Left"}, {Qt::Key_Right, zqGamepad::Right, "Right", "Move Right"},
            {Qt::Key_Up, zqGamepad::Up, "Up", "Move Up"}, {Qt::Key_Down, zqGamepad::Down, "Down", "Move Down"},
            {Qt::Key_A, zqGamepad::X, "A", "Accelerate"}, {Qt::Key_Z, zqGamepad::Y, "Z", "Decelerate"}},
        parent)
{
    m_levelListName = tr("Mode");
    m_levelList = QStringList{tr("Survival Mode"), tr("Time Attack Mode")};
}
