#pragma once

#include <QDataStream>
#include <QString>
#include <QVariant>

/// Names one sound input; stored in the settings as a variant.
class zqSoundDeviceInfo
{
public:
    /// One bit each, so that they serve as a mask.
    enum Type : int
    {
        None = 0, ///< a valid choice: no input
        AudioInput = 1, ///< a device of the system, or what the system itself plays
        Loopback = 2, ///< reserved, never listed
        Midi = 4, ///< `id` holds the zqMidiInfo
        Stub = 8 ///< silence
    };

    zqSoundDeviceInfo() = default;
    zqSoundDeviceInfo(Type type, const QString& name, const QVariant& id = {}, const QVariant& data = {});

    Type type() const { return m_type; }
    QString name() const { return m_name; }
    QVariant id() const { return m_id; }
    QVariant data() const { return m_data; }
    bool isValid() const { return m_type != None && !m_name.isEmpty(); }

    bool operator==(const zqSoundDeviceInfo& other) const;
    bool operator!=(const zqSoundDeviceInfo& other) const { return !(*this == other); }

    /// Needed before a description is read from the settings or compared inside a variant. Call it as often as you
    /// like.
    static void registerMetaType();

private:
    friend QDataStream& operator<<(QDataStream& stream, const zqSoundDeviceInfo& info);
    friend QDataStream& operator>>(QDataStream& stream, zqSoundDeviceInfo& info);

    Type m_type = None;
    QString m_name;
    QVariant m_id;
    QVariant m_data;
};

Q_DECLARE_METATYPE(zqSoundDeviceInfo)
