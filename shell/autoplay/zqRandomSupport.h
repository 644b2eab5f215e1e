#pragma once

#include <QString>
#include <QStringList>

/// What a holder of items tells its `zqRandomDelegator` about them.
class zqRandomSupport
{
public:
    virtual ~zqRandomSupport() = default;

    /// All items in the order they are shown in.
    virtual QStringList ids() const = 0;
    /// Whether the item is left out of random choice and of steps in order.
    virtual bool isIgnoredInRandom(const QString& id) const = 0;
    virtual void setCurrentId(const QString& id) = 0;
    /// Empty when there is no current item.
    virtual QString currentId() const = 0;
};
