#include "zqColorMemory.h"

#include <QKeyEvent>

zqColorMemory::zqColorMemory(QObject* parent)
    : zqAbstractGame("colorMemoryGame", tr("Memory"), parent)
{
    m_keyDescriptions = QStringList{"Left", "Left", "Right", "Right", "Up", "Up", "Down", "Down"};
    gamepadCtrl()->init({{zqGamepad::Left, Qt::Key_Left}, {zqGamepad::Right, Qt::Key_Right},
                            {zqGamepad::Up, Qt::Key_Up}, {zqGamepad::Down, Qt::Key_Down}},
        m_keyDescriptions);
}

bool zqColorMemory::handleKeyEvent(QKeyEvent* event)
{
    if (event->type() != QEvent::KeyPress)
        return false;
    switch (event->key()) {
    case Qt::Key_Left:
        m_engine->selectLeft();
        break;
    case Qt::Key_Right:
        m_engine->selectRight();
        break;
    case Qt::Key_Up:
        m_engine->selectUp();
        break;
    case Qt::Key_Down:
        m_engine->selectDown();
        break;
    }
    return true;
}
