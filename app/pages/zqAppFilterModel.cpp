#include "zqAppFilterModel.h"

#include "zqAppModel.h"

zqAppFilterModel::zqAppFilterModel(QObject* parent)
    : QSortFilterProxyModel(parent)
{
    connect(this, &zqAppFilterModel::isFilterEnabledChanged, this, &zqAppFilterModel::invalidate);
}

QVariant zqAppFilterModel::data(const QModelIndex& index, int role) const
{
    if (role == zqAppModel::hasAutoModeRole && !get_isFilterEnabled())
        return false;
    return QSortFilterProxyModel::data(index, role);
}

bool zqAppFilterModel::filterAcceptsRow(int row, const QModelIndex& parent) const
{
    if (!get_isFilterEnabled())
        return true;
    const QModelIndex index = sourceModel()->index(row, 0, parent);
    return !index.isValid() || sourceModel()->data(index, zqAppModel::hasAutoModeRole).toBool();
}
