#include "zqFxGroup.h"

#include "zqCustomFxManager.h"
#include "zqFxChain.h"
#include "zqRandomGenerator.h"
#include "zqService.h"
#include "zqSettingsWrapper.h"
#include "zqShortcutManager.h"

#include <algorithm>

static const QChar Ellipsis = 0x2026;

void zqFxGroup::registerMetaTypes()
{
    zqFxChain::registerMetaTypes();
}

zqFxGroup::zqFxGroup(const QString& id, const QString& title, const QStringList& effects, QObject* parent)
    : QObject(parent)
    , m_effects(new zqObjectListModel<zqFxItem>(this, "name", "name"))
    , m_chain(new zqFxChain(this))
{
    m_groupId = id;
    m_title = title;
    m_icon = zqFxItem::iconOf(title);
    m_appliedFxShortName = tr("No Effect");
    for (const QString& effect : effects)
        addFilter(effect);
    restoreOrder();

    connect(m_effects, &QAbstractItemModel::rowsMoved, this, &zqFxGroup::onRowsMoved);
    connect(this, &zqFxGroup::isActiveChanged, m_chain, [this](bool active) {
        qDebug() << get_groupId() << active;
        m_chain->setActive(active);
    });
    connect(m_chain, &zqFxChain::isMusicAwareFilterChanged, this, &zqFxGroup::update_isMusicAwareFilter);
    if (findHotkeys())
        connect(findHotkeys(), &zqShortcutManager::shortcutChanged, this, &zqFxGroup::onShortcutChanged);
}

// Entries

QString zqFxGroup::autoplayKey(const QString& name) const
{
    return get_groupId() + "/fx_autoplay/" + name;
}

QString zqFxGroup::orderKey() const
{
    return get_groupId() + "/orderList";
}

QStringList zqFxGroup::names() const
{
    QStringList all;
    for (const zqFxItem* item : m_effects->items())
        all.append(item->get_name());
    return all;
}

QStringList zqFxGroup::enabledNames() const
{
    QStringList enabled;
    for (const zqFxItem* item : m_effects->items())
        if (item->get_isAutoEnabled())
            enabled.append(item->get_name());
    return enabled;
}

void zqFxGroup::addFilter(const QString& name)
{
    auto* item = new zqFxItem(name);
    item->set_isAutoEnabled(appSettings()->value(autoplayKey(name), item->get_isAutoEnabled()).toBool());
    if (findHotkeys())
        item->update_shortcut(findHotkeys()->getShortcut(name, zqShortcutItem::EFFECT_TYPE).toUpper());
    connect(item, &zqFxItem::isAutoEnabledChanged, this,
        [=](bool enabled) { appSettings()->setValue(autoplayKey(item->get_name()), enabled); });
    m_effects->append(item);
    refreshRows();
}

void zqFxGroup::onShortcutChanged(const zqShortcutItem& item, const QString& shortcut)
{
    zqFxItem* effect = item.type() == zqShortcutItem::EFFECT_TYPE ? m_effects->byUid(item.id()) : nullptr;
    if (effect)
        effect->update_shortcut(shortcut.toUpper());
}

void zqFxGroup::remove(const QString& name)
{
    zqFxItem* item = m_effects->byUid(name);
    const bool wasRunning = (item && item == m_current) || m_chain->get_enabledFxNames().contains(name);
    m_effects->removeItem(item);
    if (wasRunning)
        choose(nullptr);
    else
        refreshRows();
}

void zqFxGroup::rename(const QString& oldName, const QString& newName)
{
    zqFxItem* item = m_effects->byUid(oldName);
    if (!item || oldName == newName)
        return;
    appSettings()->remove(autoplayKey(oldName));
    appSettings()->setValue(autoplayKey(newName), item->get_isAutoEnabled());
    item->update_name(newName);
    std::replace(m_drawn.begin(), m_drawn.end(), oldName, newName);
    saveOrder();
    if (findHotkeys())
        findHotkeys()->changeId(oldName, zqShortcutItem::EFFECT_TYPE, newName);
    refreshApplied();
}

zqFilter* zqFxGroup::getFilter(const QString& name) const
{
    if (m_effects->byUid(name))
        return m_chain->getFilter(name);
    qWarning() << "can't find fx" << name;
    return nullptr;
}

// Order

void zqFxGroup::restoreOrder()
{
    QStringList order = appSettings()->value(orderKey()).toStringList();
    if (order.isEmpty()) {
        order = names();
        order.sort(Qt::CaseInsensitive);
    }
    m_isRestoringOrder = true;
    int row = 0;
    for (const QString& name : order)
        if (zqFxItem* item = m_effects->byUid(name))
            m_effects->move(m_effects->indexOf(item), row++);
    m_isRestoringOrder = false;
    onRowsMoved();
}

void zqFxGroup::saveOrder() const
{
    const QStringList order = names();
    if (!order.isEmpty() && appSettings()->value(orderKey()).toStringList() != order)
        appSettings()->setValue(orderKey(), order);
}

/// Several effects run in the order of their entries.
void zqFxGroup::onRowsMoved()
{
    if (m_isRestoringOrder)
        return;
    saveOrder();
    refreshRows();
    if (m_current)
        return;
    const QStringList all = names();
    QStringList running = get_appliedFxNames();
    std::stable_sort(running.begin(), running.end(),
        [&](const QString& a, const QString& b) { return all.indexOf(a) < all.indexOf(b); });
    if (running == get_appliedFxNames())
        return;
    m_chain->changeFilters(running);
    refreshApplied();
}

// What runs

void zqFxGroup::apply(const QStringList& effects)
{
    m_chain->setFilters(effects);
    refreshApplied();
}

void zqFxGroup::refreshApplied()
{
    m_chain->refresh();
    const QStringList running = m_chain->get_enabledFxNames();
    update_appliedFxShortName(running.isEmpty() ? tr("No Effect")
            : running.size() == 1               ? running.first()
                                                : running.first() + Ellipsis);
    const bool isOwn = m_current && m_current->isManual();
    update_appliedFxNames(
        isOwn ? zqCustomFxManager::instance()->findItem(m_current->get_name()).enabledFilters : running);
    // Of a single one nobody sees that it is selected: a click on an entry chooses that entry.
    if (get_appliedFxNames().size() < 2 || get_selectedFxIndex() >= get_appliedFxNames().size())
        update_selectedFxIndex(-1);
    refreshRows();
}

void zqFxGroup::refreshRows()
{
    QList<int> rows;
    for (const QString& name : get_appliedFxNames())
        if (zqFxItem* item = m_effects->byUid(name))
            rows.append(m_effects->indexOf(item));
    update_currentEffectIndex(m_effects->indexOf(m_current));
    update_appliedFxIndices(rows);
}

void zqFxGroup::setFxProcessor(zqFxProcessor* processor)
{
    m_chain->setFxProcessor(processor);
}

// Choice

void zqFxGroup::choose(zqFxItem* item)
{
    m_current = item;
    if (item)
        apply({item->get_name()});
    else
        nextIfRandom();
}

void zqFxGroup::setCurrentEffectIndex(int row)
{
    zqFxItem* item = m_effects->at(row);
    if (item || row == -1)
        choose(item);
}

bool zqFxGroup::setCurrentEffect(const QString& name)
{
    zqFxItem* item = m_effects->byUid(name);
    if (item)
        choose(item);
    return item;
}

QString zqFxGroup::getCurrentFxName() const
{
    return m_current ? m_current->get_name() : QString();
}

void zqFxGroup::selectMultipleFxIndex(int row)
{
    const zqFxItem* item = m_effects->at(row);
    const int place = get_selectedFxIndex();
    QStringList effects = get_appliedFxNames();
    if (place >= effects.size())
        update_selectedFxIndex(-1);
    if (!item || place < 0 || place >= effects.size() || effects.contains(item->get_name()))
        return;
    effects[place] = item->get_name();
    update_selectedFxIndex(-1);
    apply(effects);
}

void zqFxGroup::step(int direction, bool onlyEnabled)
{
    const int count = m_effects->count();
    if (count == 0)
        return;
    const int start = get_currentEffectIndex();
    // From the random mode one walk over the list is enough.
    const int end = start >= 0 ? start : direction > 0 ? count - 1 : 0;
    int row = start >= 0 ? start : direction > 0 ? -1 : count;
    do {
        row = (row + direction + count) % count;
    } while (onlyEnabled && row != end && !m_effects->at(row)->get_isAutoEnabled());
    setCurrentEffectIndex(row);
}

void zqFxGroup::setEnabledAll(bool enabled)
{
    for (zqFxItem* item : m_effects->items())
        item->set_isAutoEnabled(enabled);
}

// Random mode

void zqFxGroup::setQuantity(int quantity)
{
    m_quantity = quantity;
    nextIfRandom();
}

void zqFxGroup::nextIfRandom()
{
    if (m_current)
        return;
    QStringList candidates = enabledNames();
    const int wanted = get_hasMultipleFx() ? m_quantity : 1;
    QStringList drawn;
    while (drawn.size() < wanted && !candidates.isEmpty()) {
        drawn.append(draw(candidates));
        candidates.removeOne(drawn.last());
    }
    if (get_isActive())
        qDebug() << "applyNextRandomFilter" << drawn;
    apply(drawn);
}

bool zqFxGroup::canDrawOthers() const
{
    return !m_current && enabledNames().size() > get_appliedFxNames().size();
}

/// Prefers what was not drawn lately: the older half of the memory goes whenever nothing else is left.
QString zqFxGroup::draw(const QStringList& candidates)
{
    QStringList fresh;
    const auto forget = [this] {
        m_drawn = m_drawn.mid(m_drawn.size() - m_drawn.size() / 2);
    };
    if (m_drawn.size() >= candidates.size())
        forget();
    for (;; forget()) {
        std::copy_if(candidates.begin(), candidates.end(), std::back_inserter(fresh),
            [this](const QString& name) { return !m_drawn.contains(name); });
        if (!fresh.isEmpty())
            break;
    }
    const QString name = fresh[zqRandomGenerator::instance()->generate(0, fresh.size() - 1)];
    m_drawn.append(name);
    return name;
}
