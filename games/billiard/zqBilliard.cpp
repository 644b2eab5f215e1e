#include "zqBilliard.h"

#include "zqBilliardVisualizer.h"

zqBilliard::zqBilliard(QObject* parent)
    : zqAbstractGame("BilliardGame", tr("Billiard"), std::make_unique<zqBilliardVisualizer>(),
        {{Qt::Key_Up, zqGamepad::Up, "Up", "Rotate Up"}, {Qt::Key_Down, zqGamepad::Down, "Down", "Rotate Down"},
            {Qt::Key_A, zqGamepad::A, "A", "Hit"}},
        parent)
{
}
