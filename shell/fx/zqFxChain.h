#pragma once

#include "zqChainFilter.h"
#include "zqProperty.h"

#include <QPointer>

class zqFilterManager;
class zqFxProcessor;

/// A chain of effects that can take the effects' place on the way to the laser.
class zqFxChain : public QObject
{
    Q_OBJECT
    ZQ_READONLY_PROPERTY(bool, isMusicAwareFilter, false)
    /// In the order in which they run.
    ZQ_READONLY_PROPERTY(QStringList, enabledFxNames, {})
public:
    static void registerMetaTypes();

    explicit zqFxChain(QObject* parent);
    ~zqFxChain() override;

    zqFilter* getFilter(const QString& name) const { return m_filter.getFilter(name); }
    /// After an effect in the chain changed its name or nature.
    void refresh();

public slots:
    /// Takes the place from whoever has it, or leaves it; who took it meanwhile keeps it.
    void setActive(bool active);
    void setFilter(const QString& name) { setFilters({name}); }
    /// Changes the picture in one step: all effects begin anew.
    void setFilters(const QStringList& names);
    /// The same, but those that stay go on.
    void changeFilters(const QStringList& names);
    void remove(const QString& name);
    /// Doses the whole chain; null for its full strength.
    void setFxProcessor(zqFxProcessor* processor);

private:
    bool isInstalled() const;

    zqChainFilter m_filter;
    QPointer<zqFilterManager> m_filterManager; ///< may be gone first when the program ends
};
