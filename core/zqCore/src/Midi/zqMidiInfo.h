#pragma once

#include <QDataStream>
#include <QString>
#include <QVariant>

class zqSoundDeviceInfo;

/// Names one MIDI device.
class zqMidiInfo
{
public:
    zqMidiInfo() = default;
    explicit zqMidiInfo(int id, const QString& name, const QVariant& data = {});

    int id() const { return m_id; } ///< -1 for none
    QString name() const { return m_name; }
    QVariant data() const { return m_data; }
    bool isValid() const { return m_id != -1 || !m_name.isEmpty(); }

    bool operator==(const zqMidiInfo& other) const;
    bool operator!=(const zqMidiInfo& other) const { return !(*this == other); }

    // Both lie in zqSoundDeviceInfo.cpp: the folder Midi knows no other sound.
    zqSoundDeviceInfo toSoundDeviceInfo() const;
    /// The empty value when the description is no MIDI device.
    static zqMidiInfo fromSoundDeviceInfo(const zqSoundDeviceInfo& info);

    /// Needed before variants that hold a device are read or compared. Call it as often as you like.
    static void registerMetaType();

private:
    friend QDataStream& operator<<(QDataStream& stream, const zqMidiInfo& info);
    friend QDataStream& operator>>(QDataStream& stream, zqMidiInfo& info);

    int m_id = -1;
    QString m_name;
    QVariant m_data;
};

Q_DECLARE_METATYPE(zqMidiInfo)
