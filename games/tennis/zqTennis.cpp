#include "zqTennis.h"

#include <QKeyEvent>

zqTennis::zqTennis(QObject* parent)
    : zqAbstractGame("tennisGame", tr("Tennis"), parent)
{
    m_keyDescriptions = QStringList{"Up", "Up", "Down", "Down"};
    gamepadCtrl()->init({{zqGamepad::Up, Qt::Key_Up}, {zqGamepad::Down, Qt::Key_Down}}, m_keyDescriptions);
}

bool zqTennis::handleKeyEvent(QKeyEvent* event)
{
    const bool isPress = event->type() == QEvent::KeyPress;
    if (!isPress && event->type() != QEvent::KeyRelease)
        return false;
    if (event->key() == Qt::Key_Up)
        m_engine->moveUp(isPress);
    else if (event->key() == Qt::Key_Down)
        m_engine->moveDown(isPress);
    return true;
}
