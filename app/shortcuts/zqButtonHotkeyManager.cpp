#include "zqButtonHotkeyManager.h"

#include <QKeyEvent>

bool zqButtonHotkeyManager::eventFilter(QObject*, QEvent* event)
{
    return get_isSetMode() && event->type() == QEvent::KeyPress && setShortcut(static_cast<QKeyEvent*>(event));
}

void zqButtonHotkeyManager::offer(QObject* button, const QString& id)
{
    const QString before = m_offers.take(button);
    if (!id.isEmpty()) {
        m_offers.insert(button, id);
        connect(button, &QObject::destroyed, this, &zqButtonHotkeyManager::withdraw, Qt::UniqueConnection);
        setEnabled(id, true);
    }
    if (!before.isEmpty() && !m_offers.key(before))
        setEnabled(before, false);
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
