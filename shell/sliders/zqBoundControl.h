#pragma once

#include "zqPropertyObject.h"

#include <QPointer>

/// The native side of a QML control that shows one property of an object. The control names them in its properties
/// `bindedTarget` and `bindedProperty`, and writes what the user does into the property by itself. Either may end
/// first.
class zqBoundControl : public QObject
{
    Q_OBJECT
    Q_PROPERTY(QObject* qmlObject READ qmlObject CONSTANT)
public:
    /// Null once the control is gone.
    QObject* qmlObject() const { return m_control; }

protected:
    /// `valueProperty` is the control's property that follows.
    zqBoundControl(const char* valueProperty, QObject* parent);

    /// Follows what the control names now, and nothing that it named before. False without a target.
    bool bind(QObject* control);
    zqPropertyObject* target() const { return m_target; }
    QByteArray propertyName() const { return m_propertyName; }

    QVariant sourceValue() const;
    void setControlValue(const QVariant& value);

private slots:
    void follow() { setControlValue(sourceValue()); }

private:
    const char* m_valueProperty;
    QPointer<QObject> m_control;
    QPointer<zqPropertyObject> m_target;
    QByteArray m_propertyName;
};
