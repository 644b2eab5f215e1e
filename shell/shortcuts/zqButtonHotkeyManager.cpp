#include "zqButtonHotkeyManager.h"

#include "zqShortcutManager.h"

#include <QKeyEvent>

zqButtonHotkeyManager::zqButtonHotkeyManager(QObject* parent)
    : zqAbstractHotkeyManager(zqShortcutItem::BUTTON_TYPE, parent)
{
    findHotkeys()->setNamer(zqShortcutItem::BUTTON_TYPE, this, [this](const QString& id) { return titleOf(id); });
}

/// Empty while no page shows a button of that id.
QString zqButtonHotkeyManager::titleOf(const QString& id) const
{
    const QObject* button = m_offers.key(id);
    return button ? button->property("hotkeyTitle").toString() : QString();
}

bool zqButtonHotkeyManager::eventFilter(QObject*, QEvent* event)
{
    if (!get_isSetMode() || event->type() != QEvent::KeyPress)
        return false;
    QKeyEvent key = inLatin(*static_cast<QKeyEvent*>(event));
    return setShortcut(&key);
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
