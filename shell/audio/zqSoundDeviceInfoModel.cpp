#include "zqSoundDeviceInfoModel.h"

#include <QCoreApplication>

static QVariant typeText(zqSoundDeviceInfo::Type type)
{
    switch (type) {
    case zqSoundDeviceInfo::None:
        return zqSoundDeviceInfoModel::tr("None");
    case zqSoundDeviceInfo::AudioInput:
        return zqSoundDeviceInfoModel::tr("Input");
    case zqSoundDeviceInfo::Loopback:
        return zqSoundDeviceInfoModel::tr("Loopback");
    case zqSoundDeviceInfo::Midi:
        return zqSoundDeviceInfoModel::tr("Midi");
    case zqSoundDeviceInfo::Stub:
        return zqSoundDeviceInfoModel::tr("FluidSynth");
    }
    return {};
}

int zqSoundDeviceInfoModel::rowCount(const QModelIndex&) const
{
    return m_devices.size();
}

QVariant zqSoundDeviceInfoModel::data(const QModelIndex& index, int role) const
{
    if (index.row() < 0 || index.row() >= m_devices.size())
        return {};
    const zqSoundDeviceInfo& device = m_devices[index.row()];
    switch (role) {
    case Qt::DisplayRole:
        return m_descriptions.value(device.name(), device.name());
    case deviceInfoRole:
        return QVariant::fromValue(device);
    case typeRole:
        return typeText(device.type());
    default:
        return {};
    }
}

QHash<int, QByteArray> zqSoundDeviceInfoModel::roleNames() const
{
    QHash<int, QByteArray> names = QAbstractListModel::roleNames();
    names.insert(deviceInfoRole, "deviceInfoRole");
    names.insert(typeRole, "typeRole");
    return names;
}

int zqSoundDeviceInfoModel::indexOf(const zqSoundDeviceInfo& info) const
{
    for (int row = 0; row < m_devices.size(); ++row)
        if (m_devices[row].type() == info.type() && m_devices[row].name() == info.name())
            return row;
    return -1;
}

void zqSoundDeviceInfoModel::append(const zqSoundDeviceInfo& info)
{
    beginInsertRows({}, m_devices.size(), m_devices.size());
    m_devices.append(info);
    endInsertRows();
}

int zqSoundDeviceInfoModel::remove(const zqSoundDeviceInfo& info)
{
    // Two devices of one kind may have the same name.
    const int exact = m_devices.indexOf(info);
    const int row = exact < 0 ? indexOf(info) : exact;
    if (row < 0)
        return -1;
    beginRemoveRows({}, row, row);
    m_devices.remove(row);
    endRemoveRows();
    return row;
}
