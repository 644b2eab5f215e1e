#include "zqCustomEffectModel.h"

#include "zqFxItem.h"

int zqCustomEffectModel::rowCount(const QModelIndex& parent) const
{
    return parent.isValid() ? 0 : m_effects.size();
}

QVariant zqCustomEffectModel::data(const QModelIndex& index, int role) const
{
    if (index.row() < 0 || index.row() >= m_effects.size())
        return {};
    const QString& effect = m_effects[index.row()];
    switch (role) {
    case Qt::DisplayRole:
    case nameRole:
        return effect;
    case enabledRole:
        return m_enabled.contains(effect);
    case iconRole:
        return zqFxItem::iconOf(effect);
    default:
        return {};
    }
}

QHash<int, QByteArray> zqCustomEffectModel::roleNames() const
{
    QHash<int, QByteArray> names = QAbstractListModel::roleNames();
    names.insert({{enabledRole, "enabledRole"}, {iconRole, "iconRole"}, {nameRole, "nameRole"}});
    return names;
}

void zqCustomEffectModel::append(const QStringList& effects)
{
    if (effects.isEmpty())
        return;
    beginInsertRows({}, m_effects.size(), m_effects.size() + effects.size() - 1);
    m_effects += effects;
    endInsertRows();
}

void zqCustomEffectModel::remove(const QString& effect)
{
    const int row = indexOf(effect);
    if (row < 0)
        return;
    beginRemoveRows({}, row, row);
    m_effects.removeAt(row);
    endRemoveRows();
    m_enabled.remove(effect);
}

void zqCustomEffectModel::setEnabled(const QString& effect, bool enabled)
{
    if (m_enabled.contains(effect) == enabled)
        return;
    if (enabled)
        m_enabled.insert(effect);
    else
        m_enabled.remove(effect);
    const QModelIndex changed = index(indexOf(effect));
    if (changed.isValid())
        emit dataChanged(changed, changed, {enabledRole});
}

void zqCustomEffectModel::setEnabledAll(bool enabled)
{
    for (const QString& effect : m_effects)
        setEnabled(effect, enabled);
}

void zqCustomEffectModel::clear()
{
    if (m_effects.isEmpty())
        return;
    beginRemoveRows({}, 0, m_effects.size() - 1);
    m_effects.clear();
    endRemoveRows();
    m_enabled.clear();
}

void zqCustomEffectModel::move(int sourceIndex, int destinationIndex)
{
    const auto isRow = [this](int row) {
        return row >= 0 && row < m_effects.size();
    };
    if (sourceIndex == destinationIndex || !isRow(sourceIndex) || !isRow(destinationIndex))
        return;
    const int before = destinationIndex > sourceIndex ? destinationIndex + 1 : destinationIndex;
    beginMoveRows({}, sourceIndex, sourceIndex, {}, before);
    m_effects.move(sourceIndex, destinationIndex);
    endMoveRows();
    emit moved(sourceIndex, destinationIndex);
}
