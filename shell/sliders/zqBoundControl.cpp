#include "zqBoundControl.h"

#include <QDebug>
#include <QMetaProperty>

zqBoundControl::zqBoundControl(const char* valueProperty, QObject* parent)
    : QObject(parent)
    , m_valueProperty(valueProperty)
{
}

bool zqBoundControl::bind(QObject* control)
{
    if (m_target)
        m_target->disconnect(this);
    m_control = control;
    m_target = qobject_cast<zqPropertyObject*>(control->property("bindedTarget").value<QObject*>());
    m_propertyName = control->property("bindedProperty").toByteArray();
    if (!m_target)
        return false;

    follow();
    const QMetaObject* meta = m_target->metaObject();
    const QMetaProperty property = meta->property(meta->indexOfProperty(m_propertyName.constData()));
    static const int slot = staticMetaObject.indexOfSlot("follow()");
    if (!property.isValid())
        qWarning() << "Can't find property" << m_target.data() << m_propertyName;
    else if (property.hasNotifySignal())
        connect(m_target, property.notifySignal(), this, staticMetaObject.method(slot));
    return true;
}

QVariant zqBoundControl::sourceValue() const
{
    return m_target ? m_target->property(m_propertyName) : QVariant();
}

void zqBoundControl::setControlValue(const QVariant& value)
{
    if (m_control)
        m_control->setProperty(m_valueProperty, value);
}
