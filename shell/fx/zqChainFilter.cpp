#include "zqChainFilter.h"

#include "zqCustomFxManager.h"
#include "zqFilterFactory.h"

#include <QDebug>

#include <algorithm>
#include <utility>

zqFilterChainItem::zqFilterChainItem(std::unique_ptr<zqFilter> filter)
    : m_filter(std::move(filter))
    , m_filterCtrl(new zqFilterCtrl(m_filter.get()))
{
}

/// Null for a name that nobody knows.
static std::shared_ptr<zqFilterChainItem> makeItem(const QString& name)
{
    auto filters = zqFilterFactory::instance()->create({name});
    if (!filters.empty())
        return std::make_shared<zqFilterChainItem>(std::move(filters.front()));
    const zqCustomFxItem saved = zqCustomFxManager::instance()->findItem(name);
    if (!saved.isValid())
        return nullptr;
    return std::make_shared<zqFilterChainItem>(std::make_unique<zqChainFilter>(saved.name, saved.enabledFilters));
}

zqChainFilter::zqChainFilter(const QString& name, const QStringList& names)
    : m_name(name)
{
    resetFilters(names);
}

void zqChainFilter::process(zqVertex& point)
{
    for (const Item& item : running())
        item->filter()->processFilter(point);
}

void zqChainFilter::beginFrame()
{
    m_mutex.lock();
    for (const Item& item : running())
        item->filter()->beginFrame();
}

void zqChainFilter::endFrame()
{
    for (const Item& item : running())
        item->filter()->endFrame();
    m_mutex.unlock();
}

void zqChainFilter::beginPass()
{
    for (const Item& item : running())
        item->filter()->beginPass();
}

/// The task thread lets go, but effects belong to the main thread: what was held is deleted at the next hold.
void zqChainFilter::hold(bool isHeld)
{
    Items old;
    std::lock_guard lock(m_mutex);
    if (isHeld && !m_isHeld)
        old = std::exchange(m_held, m_items);
    m_isHeld = isHeld;
}

bool zqChainFilter::isMusicAware() const
{
    return std::any_of(m_items.begin(), m_items.end(), [](const Item& item) { return item->filter()->isMusicAware(); });
}

/// The old effects are deleted after the lock is free.
void zqChainFilter::replace(Items items)
{
    std::lock_guard lock(m_mutex);
    m_items.swap(items);
}

zqChainFilter::Items::const_iterator zqChainFilter::find(const Items& items, const QString& name) const
{
    return std::find_if(items.begin(), items.end(), [&](const Item& item) { return item->filter()->name() == name; });
}

void zqChainFilter::setFilters(const QStringList& names)
{
    exchange(names, {});
}

void zqChainFilter::changeFilters(const QStringList& names)
{
    exchange(names, m_items);
}

/// Takes those that are running already, and makes the others.
void zqChainFilter::exchange(const QStringList& names, Items running)
{
    Items items;
    for (const QString& name : names) {
        const auto place = find(running, name);
        if (place != running.end()) {
            items.push_back(*place);
            running.erase(place);
        } else if (Item item = makeItem(name)) {
            items.push_back(std::move(item));
        }
    }
    replace(std::move(items));
}

void zqChainFilter::resetFilters(QStringList names)
{
    const QStringList known = zqFilterFactory::instance()->allFilterNames();
    names.erase(
        std::remove_if(names.begin(), names.end(), [&](const QString& n) { return !known.contains(n); }), names.end());
    names.removeDuplicates();
    changeFilters(names);
}

bool zqChainFilter::addFilter(const QString& name)
{
    Item item = makeItem(name);
    if (!item)
        return false;
    const bool isOwn = dynamic_cast<zqChainFilter*>(item->filter());
    Items items = m_items;
    items.push_back(std::move(item));
    replace(std::move(items));
    return !isOwn;
}

bool zqChainFilter::removeFilter(const QString& name)
{
    Items items = m_items;
    const auto place = find(items, name);
    if (place == items.end())
        return false;
    items.erase(place);
    replace(std::move(items));
    return true;
}

void zqChainFilter::move(int from, int to)
{
    const int count = int(m_items.size());
    if (from < 0 || to < 0 || from >= count || to >= count) {
        qWarning() << "move" << from << to << count;
        return;
    }
    Items items = m_items;
    const Item item = items[from];
    items.erase(items.begin() + from);
    items.insert(items.begin() + to, item);
    replace(std::move(items));
}

void zqChainFilter::setOrder(const QStringList& order)
{
    Items items = m_items;
    Items ordered;
    for (const QString& name : order) {
        const auto place = find(items, name);
        if (place == items.end())
            continue;
        ordered.push_back(*place);
        items.erase(place);
    }
    items.insert(items.end(), ordered.begin(), ordered.end());
    replace(std::move(items));
}

QStringList zqChainFilter::filterNames() const
{
    QStringList names;
    for (const Item& item : m_items)
        names.append(item->filter()->name());
    return names;
}

zqFilterChainItem* zqChainFilter::findFilterItem(const QString& name) const
{
    const auto place = find(m_items, name);
    return place == m_items.end() ? nullptr : place->get();
}

zqFilter* zqChainFilter::getFilter(const QString& name) const
{
    const zqFilterChainItem* item = findFilterItem(name);
    return item ? item->filter() : nullptr;
}

zqFilterCtrl* zqChainFilter::getFilterCtrl(const QString& name) const
{
    const zqFilterChainItem* item = findFilterItem(name);
    return item ? item->filterCtrl() : nullptr;
}

zqFilterCtrl::Values zqChainFilter::getFilterPropertiesHash() const
{
    zqFilterCtrl::Values properties;
    for (const Item& item : m_items)
        properties.insert(item->filter()->name(), QVariant::fromValue(item->filterCtrl()->getPropertiesHash()));
    return properties;
}

void zqChainFilter::setFilterPropertiesHash(const zqFilterCtrl::Values& properties)
{
    for (const Item& item : m_items)
        item->filterCtrl()->setPropertiesHash(properties.value(item->filter()->name()).value<zqFilterCtrl::Values>());
}
