#include "zqSavedVisGroup.h"

#include "zqBeginning.h"
#include "zqNotificationManager.h"
#include "zqService.h"
#include "zqShortcutManager.h"
#include "zqVisGroupRegister.h"

#include <QScopedValueRollback>

zqSavedVisGroup::zqSavedVisGroup(QObject* parent)
    : zqCustomVisGroup("hotkeys", false, parent)
{
    set_title(tr("Saved"));
    update_emptyText(tr("Right-click a visualizer on any page and give it a hotkey or an effect: it is listed here."));
    update_allowMoveItems(false);
    if (findHotkeys())
        connect(findHotkeys(), &zqShortcutManager::shortcutChanged, this, &zqSavedVisGroup::onShortcutChanged);
    connect(this, &zqCustomVisGroup::customItemRemoved, this, &zqSavedVisGroup::takeSetupAway);
}

void zqSavedVisGroup::initFromVisGroup(zqVisGroup* group)
{
    const auto follow = [this, group](const QString& id) {
        update(group, id);
    };
    connect(group->manager(), &zqVisManager::visualizerFxChanged, this, follow);
    connect(group->manager(), &zqVisManager::visualizerDurationChanged, this, follow);
    connect(group, &zqVisGroup::visualizerRemoved, this,
        [this, group](const zqVisualizeItem& entry) { unlist(group, entry.id); });

    for (const QString& id : group->manager()->ids()) {
        const zqVisualizeItem entry = group->visualizers().value(id);
        if (isPersonal(group, entry) && itemOf(group, id).isEmpty())
            addItem(group, entry);
    }
}

bool zqSavedVisGroup::isPersonal(const zqVisGroup* group, const zqVisualizeItem& entry) const
{
    if (findHotkeys() && !findHotkeys()->getShortcut(entry.id, zqShortcutItem::VISUALIZER_TYPE).isEmpty())
        return true;
    // The copies in playlists take over the effect of a visualizer that is listed already.
    const auto* playlist = qobject_cast<const zqCustomVisGroup*>(group);
    return !entry.fx.isEmpty() && !(playlist && playlist->sourceOf(entry.id).fx == entry.fx);
}

void zqSavedVisGroup::update(const zqVisGroup* group, const QString& visualizerId)
{
    const zqVisualizeItem entry = group->visualizers().value(visualizerId);
    const QString itemId = itemOf(group, visualizerId);
    if (!isPersonal(group, entry)) {
        unlist(group, visualizerId);
    } else if (itemId.isEmpty()) {
        if (!m_isSyncing)
            addNewSavedVisualizer(group, entry);
    } else {
        manager()->setVisFx(itemId, entry.fx);
        manager()->setVisDuration(itemId, entry.duration);
    }
}

void zqSavedVisGroup::unlist(const zqVisGroup* group, const QString& visualizerId)
{
    const QScopedValueRollback syncing(m_isSyncing, true);
    removeCustomItem(group, visualizerId);
}

void zqSavedVisGroup::addNewSavedVisualizer(const zqVisGroup* group, const zqVisualizeItem& entry)
{
    addItem(group, entry);
    if (findHotkeys())
        findHotkeys()->sync();
    zqNotificationManager::showSaved(tr("\"%1\" has been saved in Playlists > Saved").arg(beginningOf(entry.name)));
}

void zqSavedVisGroup::onShortcutChanged(const zqShortcutItem& item)
{
    if (item.type() != zqShortcutItem::VISUALIZER_TYPE || !m_groupManager)
        return;
    for (const zqVisGroup* group : m_groupManager->allGroups())
        if (group != this && group->visualizers().contains(item.id()))
            return update(group, item.id());
}

/// Otherwise what the user removed here would be back at the next start.
void zqSavedVisGroup::takeSetupAway(const zqCustomVisGroupItem& item)
{
    if (m_isSyncing)
        return;
    const QScopedValueRollback syncing(m_isSyncing, true);
    if (findHotkeys())
        findHotkeys()->reset(item.sourceId, zqShortcutItem::VISUALIZER_TYPE, true);
    if (const zqVisGroup* group = m_groupManager->findGroupById(item.groupId))
        group->manager()->setVisFx(item.sourceId, {});
}
