#pragma once

#include "zqProperty.h"
#include "zqPropertyObject.h"

/// One setting of an effect, as QML binds to it: a number with its range, or a switch.
class zqFilterProperty : public zqPropertyObject
{
    Q_OBJECT
    Q_PROPERTY(QString name READ name CONSTANT)
    Q_PROPERTY(int type READ type CONSTANT)
    /// What the user reads.
    ZQ_READONLY_PROPERTY(QString, userName, {})
    ZQ_READONLY_PROPERTY(float, minF, 0)
    ZQ_READONLY_PROPERTY(float, maxF, 0)
    ZQ_PROPERTY(float, valueF, 0)
    ZQ_PROPERTY(bool, valueB, false)
public:
    enum Type
    {
        Float = 0,
        Boolean = 1
    };
    Q_ENUM(Type)

    static void registerMetaTypes();

    zqFilterProperty(const QString& name, Type type, QObject* parent);

    QString name() const { return m_name; }
    int type() const { return m_type; }
    /// Always a float; a switch is 0 or 1.
    QVariant getVariantValue() const;
    void setValueFromVariant(const QVariant& value);

private:
    QString m_name;
    Type m_type;
};
