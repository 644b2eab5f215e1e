#pragma once

#include <QHash>
#include <QObject>
#include <QVariant>

class QMetaProperty;
class zqFilter;
class zqFilterProperty;

/// Lists the settings of an effect for QML: every writable property that the filter declares. A number finds its
/// limits in the properties `min_...` and `max_...`, and perhaps what the user reads in `name_...`.
class zqFilterCtrl : public QObject
{
    Q_OBJECT
    Q_PROPERTY(QString name READ name CONSTANT)
    /// Of `zqFilterProperty`.
    Q_PROPERTY(QVariantList properties READ properties CONSTANT)
public:
    using Values = QHash<QString, QVariant>;

    static void registerMetaTypes();

    /// Goes with the filter.
    explicit zqFilterCtrl(zqFilter* filter);

    QString name() const { return m_name; }
    QVariantList properties() const;
    Values getPropertiesHash() const;
    /// Names that the filter doesn't have are left out.
    void setPropertiesHash(const Values& values);

signals:
    /// The filter took the value.
    void propertyValueChanged(QString property, QVariant value);

private:
    void add(const QMetaProperty& property);
    void write(zqFilterProperty* property);

    zqFilter* m_filter;
    QString m_name;
    QVector<zqFilterProperty*> m_properties;
};
