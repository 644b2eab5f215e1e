#include "zqFilterCtrl.h"

#include "zqCore.h"
#include "zqFilter.h"
#include "zqFilterManager.h"
#include "zqFilterProperty.h"

#include <QMetaProperty>

void zqFilterCtrl::registerMetaTypes()
{
    zqFilterProperty::registerMetaTypes();
}

zqFilterCtrl::zqFilterCtrl(zqFilter* filter)
    : QObject(filter)
    , m_filter(filter)
    , m_name(filter->name())
{
    const QMetaObject* type = filter->metaObject();
    for (int i = 0; i < type->propertyCount(); ++i) {
        const QMetaProperty property = type->property(i);
        if (!property.isConstant() && property.name() != QLatin1String("objectName"))
            add(property);
    }
}

void zqFilterCtrl::add(const QMetaProperty& source)
{
    const QByteArray name = source.name();
    const bool isNumber = source.userType() == QMetaType::Float;
    auto* property = new zqFilterProperty(name, isNumber ? zqFilterProperty::Float : zqFilterProperty::Boolean, this);
    property->update_minF(m_filter->property("min_" + name).toFloat());
    property->update_maxF(m_filter->property("max_" + name).toFloat());
    const QString userName = m_filter->property("name_" + name).toString();
    if (!userName.isEmpty())
        property->update_userName(userName);
    property->setValueFromVariant(source.read(m_filter));

    connect(property, &zqFilterProperty::valueFChanged, this, [=] { write(property); });
    connect(property, &zqFilterProperty::valueBChanged, this, [=] { write(property); });
    m_properties.append(property);
}

/// The filter refuses what lies outside its range: then its own value is shown again.
void zqFilterCtrl::write(zqFilterProperty* property)
{
    const QByteArray name = property->name().toLatin1();
    const QVariant value = property->getVariantValue();
    if (m_filter->property(name).toFloat() == value.toFloat())
        return;
    const auto change = [&] {
        m_filter->setProperty(name, value);
    };
    if (const zqCore* core = zqCore::instance(); core && core->filterManager())
        core->filterManager()->betweenFrames(change);
    else
        change();
    if (m_filter->property(name).toFloat() == value.toFloat())
        emit propertyValueChanged(property->name(), value);
    else
        property->setValueFromVariant(m_filter->property(name));
}

QVariantList zqFilterCtrl::properties() const
{
    QVariantList list;
    for (zqFilterProperty* property : m_properties)
        list.append(QVariant::fromValue(property));
    return list;
}

zqFilterCtrl::Values zqFilterCtrl::getPropertiesHash() const
{
    Values values;
    for (const zqFilterProperty* property : m_properties)
        values.insert(property->name(), property->getVariantValue());
    return values;
}

void zqFilterCtrl::setPropertiesHash(const Values& values)
{
    for (zqFilterProperty* property : m_properties)
        if (values.contains(property->name()))
            property->setValueFromVariant(values.value(property->name()));
}
