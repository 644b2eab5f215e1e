#include "zqShortcutItem.h"

const QString zqShortcutItem::VISUALIZER_TYPE = QStringLiteral("0");
const QString zqShortcutItem::SLIDER_TYPE = QStringLiteral("1");
const QString zqShortcutItem::EFFECT_TYPE = QStringLiteral("2");
const QString zqShortcutItem::BUTTON_TYPE = QStringLiteral("3");
const QString zqShortcutItem::RAVE_TYPE = QStringLiteral("4");
const QString zqShortcutItem::APP_TYPE = QStringLiteral("5");
const QString zqShortcutItem::SLIDER_VALUE_TYPE = QStringLiteral("6");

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
