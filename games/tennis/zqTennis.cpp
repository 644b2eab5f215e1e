#include "zqTennis.h"

#include "zqTennisVisualizer.h"

zqTennis::zqTennis(QObject* parent)
    : zqAbstractGame("tennisGame", tr("Tennis"), std::make_unique<zqTennisVisualizer>(),
        {{Qt::Key_Up, zqGamepad::Up, "Up", "Up"}, {Qt::Key_Down, zqGamepad::Down, "Down", "Down"}}, parent)
{
}
