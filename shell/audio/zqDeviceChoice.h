#pragma once

#include "zqMidiInfo.h"
#include "zqProperty.h"
#include "zqSoundDeviceInfoModel.h"

/// A list of devices, and the one that the user chose. The chosen row follows its device when others come and go, and
/// is row 0 until the device is back when it leaves. So put what is always there into row 0.
class zqDeviceChoice : public QObject
{
    Q_OBJECT
    Q_PROPERTY(zqSoundDeviceInfoModel* model READ model CONSTANT)
    ZQ_PROPERTY(int, row, 0)
public:
    /// With a key the user's choice is remembered in the settings, by name: a device that was absent at the start is
    /// chosen when it comes, while row 0 is chosen.
    explicit zqDeviceChoice(QObject* parent, const QString& nameKey = {});

    zqSoundDeviceInfoModel* model() const { return m_model; }
    zqSoundDeviceInfo chosen() const { return m_model->deviceInfo(get_row()); }
    /// The invalid value when it is no MIDI device.
    zqMidiInfo chosenMidi() const { return zqMidiInfo::fromSoundDeviceInfo(chosen()); }

    /// Lists all devices of a `zqMidiInput` or `zqMidiOutput`, now and later.
    template <class Devices> void follow(const Devices* devices)
    {
        for (const zqMidiInfo& device : devices->getDevices())
            add(device.toSoundDeviceInfo());
        connect(
            devices, &Devices::deviceAdded, this, [this](const zqMidiInfo& info) { add(info.toSoundDeviceInfo()); });
        connect(devices, &Devices::deviceRemoved, this,
            [this](const zqMidiInfo& info) { remove(info.toSoundDeviceInfo()); });
    }

public slots:
    void add(const zqSoundDeviceInfo& device);
    void remove(const zqSoundDeviceInfo& device);

signals:
    /// Another device, not only another row.
    void chosenChanged(const zqSoundDeviceInfo& device);

private:
    void restore();
    void onRowChanged();

    const QString m_nameKey; ///< empty to forget the choice at the end
    zqSoundDeviceInfoModel* m_model;
    zqSoundDeviceInfo m_chosen; ///< announced last
    QString m_wanted; ///< name of the device that the user chose, which may be absent
};
