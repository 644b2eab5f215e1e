#include "zqColorStyleModel.h"

#include "zqAbstractApp.h"

zqColorStyleModel::zqColorStyleModel(QObject* parent)
    : zqObjectListModel({{nameRole, "nameRole"}, {idRole, "idRole"}, {enabledRole, "enabledRole"}}, parent)
{
}

QVariant zqColorStyleModel::data(const QModelIndex& index, int role) const
{
    const zqColorStyleItem* item = get(index.row());
    if (!item)
        return {};
    switch (role) {
    case Qt::DisplayRole:
    case nameRole:
        return item->app()->title();
    case idRole:
        return item->app()->appId();
    case enabledRole:
        return item->get_enabled();
    default:
        return {};
    }
}

int zqColorStyleModel::indexById(const QString& appId) const
{
    for (int row = 0; row < count(); ++row)
        if (at(row)->app()->appId() == appId)
            return row;
    return -1;
}

void zqColorStyleModel::append(zqColorStyleItem* item)
{
    zqObjectListModel::append(item);
    connect(
        item, &zqColorStyleItem::enabledChanged, this, [this, item] { announceChange(indexOf(item), enabledRole); });
}
