#include "zqLuaGame.h"

#include <QKeyEvent>

zqLuaGame::zqLuaGame(const QString& id, const QString& title, std::unique_ptr<zqLuaGameVisualizer> engine,
    std::vector<Key> keys, QObject* parent)
    : zqAbstractGame(id, title, parent)
    , m_engine(std::move(engine))
    , m_keys(std::move(keys))
{
    QMap<zqGamepad::Button, Qt::Key> buttons;
    for (const Key& key : m_keys) {
        if (!key.name.isEmpty())
            m_keyDescriptions << key.name << key.action;
        if (key.button != zqGamepad::No)
            buttons[key.button] = key.key;
    }
    gamepadCtrl()->init(buttons, m_keyDescriptions);
}

/// Takes every key: while somebody plays, a slip of the finger must not reach the window's shortcuts.
bool zqLuaGame::handleKeyEvent(QKeyEvent* event)
{
    for (const Key& key : m_keys)
        if (key.key == event->key() && !event->isAutoRepeat())
            m_engine->pressKey(key.function, event->type() == QEvent::KeyPress);
    return true;
}
