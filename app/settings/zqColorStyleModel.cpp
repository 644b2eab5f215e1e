#include "zqColorStyleModel.h"

#include "zqAbstractApp.h"
#include "zqColorStyleItem.h"

#include <algorithm>

zqColorStyleModel::zqColorStyleModel(QObject* parent)
    : QAbstractListModel(parent)
{
}

int zqColorStyleModel::rowCount(const QModelIndex& parent) const
{
    return parent.isValid() ? 0 : m_items.size();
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

QHash<int, QByteArray> zqColorStyleModel::roleNames() const
{
    QHash<int, QByteArray> names = QAbstractListModel::roleNames();
    names.insert({{nameRole, "nameRole"}, {idRole, "idRole"}, {enabledRole, "enabledRole"}});
    return names;
}

int zqColorStyleModel::indexById(const QString& appId) const
{
    const auto found = std::find_if(
        m_items.begin(), m_items.end(), [&](const zqColorStyleItem* item) { return item->app()->appId() == appId; });
    return found == m_items.end() ? -1 : int(found - m_items.begin());
}

void zqColorStyleModel::append(zqColorStyleItem* item)
{
    beginInsertRows({}, m_items.size(), m_items.size());
    m_items.append(item);
    endInsertRows();
    update_length(m_items.size());
    connect(item, &zqColorStyleItem::enabledChanged, this, [this, item] {
        const QModelIndex changed = index(m_items.indexOf(item));
        emit dataChanged(changed, changed, {enabledRole});
    });
}
