#include "zqCustomFxGroup.h"

#include "zqChainFilter.h"
#include "zqCustomFxManager.h"
#include "zqFilterFactory.h"
#include "zqService.h"
#include "zqShortcutManager.h"

zqCustomFxGroup::zqCustomFxGroup(const QString& id, const QString& title, QObject* parent)
    : zqFxGroup(id, title, {}, parent)
{
    update_hasCustomEffects(true);
    const zqCustomFxManager* store = zqCustomFxManager::instance();
    for (const zqCustomFxItem& item : store->items())
        addFilter(item.name);
    connect(store, &zqCustomFxManager::itemAdded, this, [this](const zqCustomFxItem& item) { addFilter(item.name); });
    connect(store, &zqCustomFxManager::itemEdited, this, &zqCustomFxGroup::onEdited);
    connect(store, &zqCustomFxManager::itemRemoved, this, &zqCustomFxGroup::onRemoved);

    if (const zqShortcutManager* hotkeys = findHotkeys()) {
        for (const QString& effect : zqFilterFactory::instance()->allFilterNames())
            if (!hotkeys->getShortcut(effect, zqShortcutItem::EFFECT_TYPE).isEmpty())
                addFilter(effect);
        connect(hotkeys, &zqShortcutManager::shortcutChanged, this, &zqCustomFxGroup::onHotkeyChanged);
    }
    restoreOrder();
}

void zqCustomFxGroup::onEdited(const zqCustomFxItem& item, const zqCustomFxItem& oldItem)
{
    if (auto* running = dynamic_cast<zqChainFilter*>(getFilter(oldItem.name))) {
        running->setName(item.name);
        running->resetFilters(item.enabledFilters);
    }
    rename(oldItem.name, item.name);
    refreshApplied();
}

/// The next effect to be saved may get the same name, and starts afresh.
void zqCustomFxGroup::onRemoved(const QString& name)
{
    if (zqFxItem* item = effectsModel()->byUid(name))
        item->set_isAutoEnabled(true);
    remove(name);
    if (findHotkeys())
        findHotkeys()->reset(name, zqShortcutItem::EFFECT_TYPE);
}

/// Hotkeys from another computer can name effects that were saved there.
void zqCustomFxGroup::onHotkeyChanged(const zqShortcutItem& item, const QString& shortcut)
{
    if (item.type() != zqShortcutItem::EFFECT_TYPE || zqCustomFxManager::instance()->findItem(item.id()).isValid())
        return;
    if (shortcut.isEmpty())
        remove(item.id());
    else if (!effectsModel()->byUid(item.id()) && zqFilterFactory::instance()->allFilterNames().contains(item.id()))
        addFilter(item.id());
}
