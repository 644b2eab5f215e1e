#include "zqMidiInfo.h"

#include <QList>

zqMidiInfo::zqMidiInfo(int id, const QString& name, const QVariant& data)
    : m_id(id)
    , m_name(name)
    , m_data(data)
{
}

bool zqMidiInfo::operator==(const zqMidiInfo& other) const
{
    return m_id == other.m_id && m_name == other.m_name && m_data == other.m_data;
}

void zqMidiInfo::registerMetaType()
{
    static const bool once = [] {
        qRegisterMetaType<zqMidiInfo>("zqMidiInfo");
        qRegisterMetaType<QList<zqMidiInfo>>("QList<zqMidiInfo>");
        qRegisterMetaTypeStreamOperators<zqMidiInfo>("zqMidiInfo");
        return QMetaType::registerEqualsComparator<zqMidiInfo>();
    }();
    Q_UNUSED(once)
}

QDataStream& operator<<(QDataStream& stream, const zqMidiInfo& info)
{
    return stream << qint32(info.m_id) << info.m_name << info.m_data;
}

QDataStream& operator>>(QDataStream& stream, zqMidiInfo& info)
{
    qint32 id = -1;
    stream >> id >> info.m_name >> info.m_data;
    info.m_id = id;
    return stream;
}
