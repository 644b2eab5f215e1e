#include "zqPropertyObject.h"

#include <QDebug>
#include <QMetaProperty>

zqPropertyObject::zqPropertyObject(QObject* parent)
    : QObject(parent)
{
}

QMetaProperty zqPropertyObject::findProperty(const QByteArray& name) const
{
    return metaObject()->property(metaObject()->indexOfProperty(name.constData()));
}

bool zqPropertyObject::setProperty(QByteArray name, QVariant value)
{
    const QMetaProperty found = findProperty(name);
    if (found.isWritable())
        return found.write(this, value);
    qWarning() << "setProperty" << (found.isValid() ? "Property is not writable!" : "Invalid property!") << name
               << this;
    return false;
}

QVariant zqPropertyObject::property(QByteArray name) const
{
    const QMetaProperty found = findProperty(name);
    if (found.isValid())
        return found.read(this);
    qWarning() << "property"
               << "Invalid property!" << name << this;
    return {};
}

bool zqPropertyObject::isRealProperty(QByteArray name) const
{
    const int type = findProperty(name).userType();
    return type == QMetaType::Double || type == QMetaType::Float;
}
