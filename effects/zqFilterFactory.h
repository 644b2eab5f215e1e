#pragma once

#include <QStringList>

#include <memory>
#include <vector>

class zqFilter;

/// Knows every effect by the name that the user reads, and makes new ones. May be used from any thread.
class zqFilterFactory
{
public:
    static zqFilterFactory* instance();

    /// Every effect, in the order of the table.
    QStringList filterNames() const;
    /// Those that recolour.
    QStringList colorFilterNames() const;
    /// Those that only recolour, and may do so for a whole show: the first of the colour effects.
    QStringList colorizeFilterNames() const;
    /// The effect that leaves everything as it is.
    QString emptyFilterName() const;
    /// All effects, then the empty one.
    QStringList allFilterNames() const;

    /// New filters in the order of the names; unknown names and repetitions are left out.
    std::vector<std::unique_ptr<zqFilter>> create(const QStringList& names) const;
};
