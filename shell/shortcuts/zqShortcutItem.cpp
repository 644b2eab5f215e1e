#include "zqShortcutItem.h"

#include <QDataStream>
#include <QMap>

void zqShortcutItem::registerMetaTypes()
{
    qRegisterMetaType<QList<zqShortcutItem>>("QList<ShortcutItem>");
    qRegisterMetaType<zqShortcutItem>("zqShortcutItem");
    qRegisterMetaTypeStreamOperators<zqShortcutItem>("zqShortcutItem");
}

zqShortcutItem::zqShortcutItem(const QString& id, const QString& type, int color, const QString& data)
    : m_id(id)
    , m_type(type)
    , m_color(color)
    , m_data(data)
{
}

bool zqShortcutItem::operator==(const zqShortcutItem& other) const
{
    return isSame(other) && m_color == other.m_color && m_data == other.m_data;
}

QString zqShortcutItem::toString() const
{
    return QStringList{m_type, m_id, m_data, QString::number(m_color)}.join('/');
}

zqShortcutItem zqShortcutItem::fromString(const QString& text)
{
    const QStringList parts = text.split('/');
    const int count = parts.size();
    if (count < 4)
        return {};
    const QString id = parts.mid(1, count - 3).join('/');
    return {id, parts.first(), parts[count - 1].toInt(), parts[count - 2]};
}

QString zqShortcutItem::toNiceString() const
{
    static const QMap<QString, QString> names{{VISUALIZER_TYPE, "visualizer"}, {SLIDER_TYPE, "slider"},
        {EFFECT_TYPE, "effect"}, {BUTTON_TYPE, "button"}, {RAVE_TYPE, "rave"}, {APP_TYPE, "app"},
        {SLIDER_VALUE_TYPE, "slider value"}};
    return names.value(m_type, m_type) + " \"" + m_id + '"' + m_data;
}

QDataStream& operator<<(QDataStream& stream, const zqShortcutItem& item)
{
    return stream << item.m_type << item.m_id << qint32(item.m_color) << item.m_data;
}

QDataStream& operator>>(QDataStream& stream, zqShortcutItem& item)
{
    return stream >> item.m_type >> item.m_id >> item.m_color >> item.m_data;
}
