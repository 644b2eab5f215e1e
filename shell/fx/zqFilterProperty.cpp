#include "zqFilterProperty.h"

#include <qqml.h>

void zqFilterProperty::registerMetaTypes()
{
    qmlRegisterUncreatableType<zqFilterProperty>(
        "Corvane", 1, 0, "ZqFilterProperty", "ZqFilterProperty enum can't be created");
}

/// "enableX" becomes "Enable X".
static QString readable(const QString& name)
{
    QString text = name.left(1).toUpper();
    for (const QChar letter : name.mid(1)) {
        if (letter.isUpper())
            text += ' ';
        text += letter;
    }
    return text;
}

zqFilterProperty::zqFilterProperty(const QString& name, Type type, QObject* parent)
    : zqPropertyObject(parent)
    , m_name(name)
    , m_type(type)
{
    m_userName = readable(name);
}

QVariant zqFilterProperty::getVariantValue() const
{
    return m_type == Float ? get_valueF() : float(get_valueB());
}

void zqFilterProperty::setValueFromVariant(const QVariant& value)
{
    if (!value.isValid())
        qWarning() << "setValueFromVariant" << m_name << m_type;
    else if (m_type == Float)
        set_valueF(value.toFloat());
    else
        set_valueB(value.toBool());
}
