#pragma once

#include <QStringList>

#include <memory>
#include <vector>

class zqFilter;

/// Knows every effect by the name that the user reads, and makes new ones.
class zqFilterFactory
{
public:
    static zqFilterFactory* instance();

    /// Effects that only recolour, and may do so for a whole show.
    QStringList colorizeFilterNames() const;
    /// New filters in the order of the names; unknown names and repetitions are left out.
    std::vector<std::unique_ptr<zqFilter>> create(const QStringList& names) const;
};
