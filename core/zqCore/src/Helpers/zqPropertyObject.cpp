#include "zqPropertyObject.h"

#include <QDebug>
#include <QMetaProperty>

static QMetaProperty find(const QObject* object, const QByteArray& name)
{
    const QMetaObject* meta = object->metaObject();
    return meta->property(meta->indexOfProperty(name.constData()));
}

zqPropertyObject::zqPropertyObject(QObject* parent)
    : QObject(parent)
{
}

bool zqPropertyObject::setProperty(QByteArray name, QVariant value)
{
    const QMetaProperty found = find(this, name);
    if (found.isWritable())
        return found.write(this, value);
    qWarning() << "setProperty" << (found.isValid() ? "Property is not writable!" : "Invalid property!") << name
               << this;
    return false;
}

QVariant zqPropertyObject::property(QByteArray name) const
{
    const QMetaProperty found = find(this, name);
    if (found.isValid())
        return found.read(this);
    qWarning() << "property"
               << "Invalid property!" << name << this;
    return {};
}

bool zqPropertyObject::isRealProperty(QByteArray name) const
{
    const int type = find(this, name).userType();
    return type == QMetaType::Double || type == QMetaType::Float;
}
