#include "zqObjectListModel.h"

#include <QMetaMethod>
#include <QMetaProperty>

static constexpr int ObjectRole = Qt::UserRole;
static constexpr int FirstPropertyRole = Qt::UserRole + 1;

zqObjectListModelBase::zqObjectListModelBase(
    const QMetaObject& itemType, const QByteArray& displayRole, const QByteArray& uidRole, QObject* parent)
    : zqObjectListModelBase({{ObjectRole, "qtObject"}}, parent)
{
    m_displayRole = displayRole;
    m_uidRole = uidRole;
    for (int i = 0; i < itemType.propertyCount(); ++i) {
        const QMetaProperty property = itemType.property(i);
        m_roles.insert(FirstPropertyRole + i, property.name());
        if (!property.hasNotifySignal())
            continue;
        m_rolesOfSignal.insert(property.notifySignalIndex(), FirstPropertyRole + i);
        if (displayRole == property.name())
            m_rolesOfSignal.insert(property.notifySignalIndex(), Qt::DisplayRole);
    }
}

zqObjectListModelBase::zqObjectListModelBase(const QHash<int, QByteArray>& roles, QObject* parent)
    : QAbstractListModel(parent)
    , m_roles(roles)
{
    m_roles.insert(Qt::DisplayRole, "display");
    const auto announceCount = [this] {
        emit countChanged(count());
    };
    connect(this, &QAbstractItemModel::rowsInserted, this, announceCount);
    connect(this, &QAbstractItemModel::rowsRemoved, this, announceCount);
}

int zqObjectListModelBase::rowCount(const QModelIndex& parent) const
{
    return parent.isValid() ? 0 : count();
}

QVariant zqObjectListModelBase::data(const QModelIndex& index, int role) const
{
    QObject* item = objectAt(index.row());
    if (!item)
        return {};
    if (role == ObjectRole)
        return QVariant::fromValue(item);
    if (role == Qt::DisplayRole)
        return m_displayRole.isEmpty() ? QVariant() : item->property(m_displayRole);
    return m_roles.contains(role) ? item->property(m_roles.value(role)) : QVariant();
}

bool zqObjectListModelBase::setData(const QModelIndex& index, const QVariant& value, int role)
{
    QObject* item = objectAt(index.row());
    return item && role >= FirstPropertyRole && m_roles.contains(role) && item->setProperty(m_roles.value(role), value);
}

QObject* zqObjectListModelBase::get(const QString& uid) const
{
    if (m_uidRole.isEmpty())
        return nullptr;
    for (QObject* item : m_items)
        if (item->property(m_uidRole).toString() == uid)
            return item;
    return nullptr;
}

void zqObjectListModelBase::insertObjects(int row, const QVector<QObject*>& items)
{
    if (items.isEmpty())
        return;
    row = qBound(0, row, count());
    beginInsertRows({}, row, row + items.size() - 1);
    for (int i = 0; i < items.size(); ++i) {
        m_items.insert(row + i, items[i]);
        watch(items[i]);
    }
    endInsertRows();
}

void zqObjectListModelBase::watch(QObject* item)
{
    if (!item->parent())
        item->setParent(this);

    static const int changedSlot = staticMetaObject.indexOfSlot("onPropertyChanged()");
    for (int signal : m_rolesOfSignal.uniqueKeys())
        QMetaObject::connect(item, signal, this, changedSlot);
    connect(item, &QObject::destroyed, this, [this](QObject* gone) { takeRow(indexOf(gone)); });
}

void zqObjectListModelBase::onPropertyChanged()
{
    const int row = indexOf(sender());
    if (row < 0)
        return;
    const QModelIndex cell = index(row);
    emit dataChanged(cell, cell, m_rolesOfSignal.values(senderSignalIndex()).toVector());
}

void zqObjectListModelBase::announceChange(int row, int role)
{
    if (row >= 0)
        emit dataChanged(index(row), index(row), {role});
}

void zqObjectListModelBase::move(int from, int to)
{
    if (from == to || from < 0 || to < 0 || from >= count() || to >= count())
        return;
    // The model interface names the row before which the moved one is put, counted before the move.
    beginMoveRows({}, from, from, {}, to > from ? to + 1 : to);
    m_items.move(from, to);
    endMoveRows();
}

QObject* zqObjectListModelBase::takeRow(int row)
{
    if (row < 0 || row >= count())
        return nullptr;
    beginRemoveRows({}, row, row);
    QObject* item = m_items.takeAt(row);
    disconnect(item, nullptr, this, nullptr);
    endRemoveRows();
    return item;
}

void zqObjectListModelBase::remove(int row)
{
    QObject* item = takeRow(row);
    if (item && item->parent() == this)
        item->deleteLater();
}

void zqObjectListModelBase::clear()
{
    while (!isEmpty())
        remove(count() - 1);
}
