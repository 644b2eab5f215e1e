#include "zqVisProxyModel.h"

#include "zqVisModel.h"

void zqVisProxyModel::reload()
{
    invalidate();
    sort(0);
}

bool zqVisProxyModel::lessThan(const QModelIndex& left, const QModelIndex& right) const
{
    const bool isLeftAdded = left.data(zqVisModel::isManuallyAddedRole).toBool();
    const bool isRightAdded = right.data(zqVisModel::isManuallyAddedRole).toBool();
    if (isLeftAdded != isRightAdded)
        return isLeftAdded;
    return left.data(zqVisModel::nameRole)
               .toString()
               .compare(right.data(zqVisModel::nameRole).toString(), Qt::CaseInsensitive)
        < 0;
}
