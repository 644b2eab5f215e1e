#include "zqTennis.h"

zqTennis::zqTennis(QObject* parent)
    : zqAbstractGame("tennisGame", tr("Tennis"), parent)
{
    setKeys({{Qt::Key_Up, [this](bool pressed) { m_engine->moveUp(pressed); }, zqGamepad::Up, "Up", "Up"},
        {Qt::Key_Down, [this](bool pressed) { m_engine->moveDown(pressed); }, zqGamepad::Down, "Down", "Down"}});
}
