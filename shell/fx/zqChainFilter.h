#pragma once

#include "zqFilter.h"
#include "zqFilterCtrl.h"

#include <QStringList>

#include <memory>
#include <mutex>
#include <vector>

/// One effect of a chain, and its settings.
class zqFilterChainItem
{
public:
    explicit zqFilterChainItem(std::unique_ptr<zqFilter> filter);

    zqFilter* filter() const { return m_filter.get(); }
    zqFilterCtrl* filterCtrl() const { return m_filterCtrl; }

private:
    std::unique_ptr<zqFilter> m_filter;
    zqFilterCtrl* m_filterCtrl; ///< the filter's child
};

/// Several effects in a row. A chain can be an effect of another chain: that is what the user's own effects become.
/// Edited on the main thread, while the task thread runs it: each change takes place between two frames.
class zqChainFilter : public zqFilter
{
    Q_OBJECT
public:
    explicit zqChainFilter(const QString& name = {}, const QStringList& names = {});

    void process(zqVertex& point) override;
    void beginFrame() override;
    void endFrame() override;
    void beginPass() override;
    void hold(bool isHeld) override;
    QString name() const override { return m_name; }
    /// True when one of the effects is.
    bool isMusicAware() const override;

    void setName(const QString& name) { m_name = name; }
    /// Replaces all effects by new ones in one step. These names may be the user's own effects, too.
    void setFilters(const QStringList& names);
    /// The same, but effects that stay in the chain go on without a break.
    void changeFilters(const QStringList& names);
    /// So, too, but without the user's own effects, and each only once.
    void resetFilters(QStringList names);
    /// Appends one effect. False for an unknown name, and for the user's own effects, which it appends all the same.
    bool addFilter(const QString& name);
    /// The first one of that name.
    bool removeFilter(const QString& name);
    void clear() { setFilters({}); }
    /// The effect ends up at `to`.
    void move(int from, int to);
    /// Puts the named effects behind all others, in this order.
    void setOrder(const QStringList& order);

    QStringList filterNames() const;
    /// The first one of that name; null when there is none.
    zqFilter* getFilter(const QString& name) const;
    zqFilterCtrl* getFilterCtrl(const QString& name) const;
    zqFilterChainItem* findFilterItem(const QString& name) const;

    /// The settings of all effects, by their names.
    zqFilterCtrl::Values getFilterPropertiesHash() const;
    void setFilterPropertiesHash(const zqFilterCtrl::Values& properties);

private:
    using Item = std::shared_ptr<zqFilterChainItem>;
    using Items = std::vector<Item>;

    const Items& running() const { return m_isHeld ? m_held : m_items; }
    void exchange(const QStringList& names, Items running);
    void replace(Items items);
    Items::const_iterator find(const Items& items, const QString& name) const;

    QString m_name;
    Items m_items; ///< changed by the main thread alone
    Items m_held; ///< run in their place while the chain is held
    bool m_isHeld = false;
    std::mutex m_mutex; ///< held while they change, and during a frame
};
