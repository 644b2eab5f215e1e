#pragma once

#include "zqSoundDeviceInfo.h"

#include <QAbstractListModel>
#include <QHash>
#include <QVector>

/// Sound and MIDI devices for the user to choose from.
class zqSoundDeviceInfoModel : public QAbstractListModel
{
    Q_OBJECT
public:
    enum Role
    {
        deviceInfoRole = Qt::UserRole + 1,
        typeRole
    };

    using QAbstractListModel::QAbstractListModel;

    int rowCount(const QModelIndex& parent = {}) const override;
    QVariant data(const QModelIndex& index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

    /// The empty description for a row that does not exist.
    zqSoundDeviceInfo deviceInfo(int row) const { return m_devices.value(row); }
    /// What to show in place of names, where there is something better.
    void setDescriptions(const QHash<QString, QString>& byName) { m_descriptions = byName; }
    /// By type and name; -1 when it is not listed.
    int indexOf(const zqSoundDeviceInfo& info) const;

public slots:
    void append(const zqSoundDeviceInfo& info);
    /// Removes exactly this device, else the first of its type and name; returns the row it had, or -1.
    int remove(const zqSoundDeviceInfo& info);

private:
    QVector<zqSoundDeviceInfo> m_devices;
    QHash<QString, QString> m_descriptions;
};
