#include "zqSoundDeviceInfo.h"

#include "zqMidiInfo.h"

#include <QList>

zqSoundDeviceInfo::zqSoundDeviceInfo(Type type, const QString& name, const QVariant& id, const QVariant& data)
    : m_type(type)
    , m_name(name)
    , m_id(id)
    , m_data(data)
{
}

bool zqSoundDeviceInfo::operator==(const zqSoundDeviceInfo& other) const
{
    return m_type == other.m_type && m_name == other.m_name && m_id == other.m_id && m_data == other.m_data;
}

zqSoundDeviceInfo zqMidiInfo::toSoundDeviceInfo() const
{
    return {zqSoundDeviceInfo::Midi, m_name, QVariant::fromValue(*this)};
}

zqMidiInfo zqMidiInfo::fromSoundDeviceInfo(const zqSoundDeviceInfo& info)
{
    return info.type() == zqSoundDeviceInfo::Midi ? info.id().value<zqMidiInfo>() : zqMidiInfo();
}

void zqSoundDeviceInfo::registerMetaType()
{
    static const bool once = [] {
        qRegisterMetaType<zqSoundDeviceInfo>("zqSoundDeviceInfo");
        qRegisterMetaType<QList<zqSoundDeviceInfo>>("QList<zqSoundDeviceInfo>");
        qRegisterMetaTypeStreamOperators<zqSoundDeviceInfo>("zqSoundDeviceInfo");
        return QMetaType::registerEqualsComparator<zqSoundDeviceInfo>();
    }();
    Q_UNUSED(once)
}

QDataStream& operator<<(QDataStream& stream, const zqSoundDeviceInfo& info)
{
    return stream << qint32(info.m_type) << info.m_name << info.m_id << info.m_data;
}

QDataStream& operator>>(QDataStream& stream, zqSoundDeviceInfo& info)
{
    qint32 type = zqSoundDeviceInfo::None;
    stream >> type >> info.m_name >> info.m_id >> info.m_data;
    info.m_type = zqSoundDeviceInfo::Type(type);
    return stream;
}
