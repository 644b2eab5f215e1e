#include "zqButtonHotkeyManager.h"

#include <QKeyEvent>

bool zqButtonHotkeyManager::eventFilter(QObject*, QEvent* event)
{
    if (!get_isSetMode() || event->type() != QEvent::KeyPress)
        return false;
    auto* key = static_cast<QKeyEvent*>(event);
    if (key->modifiers() != Qt::NoModifier && key->modifiers() != Qt::KeypadModifier)
        return false;
    setShortcut(key);
    return true;
}

void zqButtonHotkeyManager::setEnabled(const QString& id, bool enabled)
{
    if (isEnabled(id) == enabled)
        return;
    if (enabled)
        m_enabledIds.insert(id);
    else
        m_enabledIds.remove(id);
    emit enabledButtonChanged(id, enabled);
}
