#include "zqBaseSlider.h"

#include <QDebug>

zqBaseSlider* zqBaseSlider::init(QObject* control)
{
    m_uniqueId = control->property("uniqueId").toString();
    bind(control);
    m_minimum = limit("min_", "from");
    m_maximum = limit("max_", "to");
    return this;
}

float zqBaseSlider::limit(const char* prefix, const char* controlProperty) const
{
    const QVariant own = target() ? target()->QObject::property(prefix + propertyName()) : QVariant();
    return (own.isValid() ? own : qmlObject()->property(controlProperty)).toFloat();
}

bool zqBaseSlider::setValue(float value)
{
    if (target())
        return target()->setProperty(propertyName(), value);
    qWarning() << "setValue"
               << "no property target set";
    return false;
}
