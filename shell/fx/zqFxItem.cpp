#include "zqFxItem.h"

#include "zqCustomFxManager.h"

#include <QFile>

static const QString DebugEffect = QStringLiteral("Debug Trace");

QString zqFxItem::iconOf(const QString& name)
{
    const QString path = ":/image/effects/" + name + ".svg";
    return QFile::exists(path) ? "qrc" + path : QString();
}

zqFxItem::zqFxItem(const QString& name, QObject* parent)
    : zqPropertyObject(parent)
    , m_isManual(zqCustomFxManager::instance()->findItem(name).isValid())
{
    m_name = name;
    m_isAutoEnabled = name != DebugEffect;
    m_icon = iconOf(name);
}

bool zqFxItem::operator==(const zqFxItem& other) const
{
    return get_name() == other.get_name() && m_isManual == other.m_isManual
        && get_isAutoEnabled() == other.get_isAutoEnabled();
}
