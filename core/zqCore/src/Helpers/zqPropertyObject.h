#pragma once

#include <QByteArray>
#include <QObject>
#include <QVariant>

class QMetaProperty;

/// An object whose properties are set and read by name: base of pages, settings and all that a slider binds to.
class zqPropertyObject : public QObject
{
    Q_OBJECT
public:
    explicit zqPropertyObject(QObject* parent = nullptr);

public slots:
    /// False with a warning when there is no such property, or when it can't be written.
    bool setProperty(QByteArray name, QVariant value);
    /// An invalid value with a warning when there is no such property.
    QVariant property(QByteArray name) const;
    /// Whether the property exists and is a double or float.
    bool isRealProperty(QByteArray name) const;

protected:
    /// Invalid when there is none.
    QMetaProperty findProperty(const QByteArray& name) const;
};
