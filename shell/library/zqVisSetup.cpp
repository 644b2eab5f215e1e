#include "zqVisSetup.h"

#include "zqCustomFxManager.h"
#include "zqCustomVisGroup.h"
#include "zqFilterFactory.h"
#include "zqFxManager.h"
#include "zqService.h"
#include "zqVisGroupManager.h"

#include <cmath>

zqVisSetup::zqVisSetup(QObject* parent)
    : zqPropertyObject(parent)
    , m_effects(QStringList(tr("Current Effect")) + zqFilterFactory::instance()->filterNames())
{
}

zqVisGroup* zqVisSetup::findGroup(const QString& id) const
{
    if (!m_groupManager)
        return nullptr;
    zqVisGroup* draft = m_groupManager->draft();
    return draft->get_groupId() == id ? draft : m_groupManager->findGroupById(id);
}

template <class Change> void zqVisSetup::forEachManager(Change change) const
{
    const zqVisGroup* group = findGroup(get_groupId());
    if (!group)
        return;
    change(group->manager(), get_visId());
    // The draft plays copies, which have no setup of their own yet.
    const zqCustomVisGroup* draft = m_groupManager->draft();
    for (const zqCustomVisGroupItem& item : draft->customItems())
        if (item.groupId == get_groupId() && item.sourceId == get_visId())
            change(draft->manager(), item.id);
}

void zqVisSetup::setVisualizer(const QString& groupId, const QString& id)
{
    const zqVisGroup* group = findGroup(groupId);
    QString visId = id;
    const auto* playlist = qobject_cast<const zqCustomVisGroup*>(group);
    if (playlist && !playlist->isDynamicGroup())
        for (const zqCustomVisGroupItem& item : playlist->customItems())
            if (item.id == id) {
                group = findGroup(item.groupId);
                visId = item.sourceId;
                break;
            }

    const zqVisualizeItem entry = group ? group->visualizers().value(visId) : zqVisualizeItem();
    qDebug() << "setVisualizer" << entry.duration;
    update_groupId(group ? group->get_groupId() : QString());
    update_visId(visId);
    update_visTitle(entry.name);
    update_isDurationAssigned(entry.hasDuration());
    update_duration(entry.hasDuration() ? entry.duration : DefaultDuration);
    update_isEffectAssigned(!entry.fx.isEmpty());
    update_effectIndex(std::max(0, m_effects.indexOf(entry.fx)));
}

void zqVisSetup::reset()
{
    update_visId({});
    update_groupId({});
    update_visTitle({});
    update_isDurationAssigned(false);
    update_duration(DefaultDuration);
    update_isEffectAssigned(false);
    update_effectIndex(-1);
}

void zqVisSetup::setIsDurationAssigned(bool isAssigned)
{
    update_isDurationAssigned(isAssigned);
    applyDuration();
}

void zqVisSetup::setDuration(const QString& seconds)
{
    bool isNumber = false;
    const double duration = seconds.toDouble(&isNumber);
    if (!isNumber || !std::isfinite(duration))
        return;
    update_duration(duration);
    applyDuration();
}

void zqVisSetup::applyDuration()
{
    const double duration = get_isDurationAssigned() ? get_duration() : zqVisualizeItem::NoDuration;
    forEachManager([=](zqVisManager* manager, const QString& id) { manager->setVisDuration(id, duration); });
}

void zqVisSetup::setIsEffectAssigned(bool isAssigned)
{
    update_isEffectAssigned(isAssigned);
    applyEffect();
}

void zqVisSetup::setEffectIndex(int index)
{
    update_effectIndex(index);
    applyEffect();
}

/// Several effects that run together are saved as one of the user's own, so that they have a name.
static QString currentEffect()
{
    const zqFxManager* effects = findService<zqFxManager>();
    if (!effects)
        return {};
    const QString chosen = effects->currentFxName();
    const QStringList applied = effects->get_currentGroup()->get_appliedFxNames();
    if (!chosen.isEmpty() || applied.size() < 2)
        return chosen.isEmpty() ? applied.value(0, zqFilterFactory::instance()->emptyFilterName()) : chosen;
    const QString saved = zqCustomFxManager::instance()->findItem(applied);
    return saved.isEmpty() ? zqCustomFxManager::instance()->add(applied) : saved;
}

void zqVisSetup::applyEffect()
{
    if (!findGroup(get_groupId()))
        return;
    QString effect;
    if (get_isEffectAssigned())
        effect = get_effectIndex() == 0 ? currentEffect() : m_effects.value(get_effectIndex());
    forEachManager([&](zqVisManager* manager, const QString& id) { manager->setVisFx(id, effect); });
}
