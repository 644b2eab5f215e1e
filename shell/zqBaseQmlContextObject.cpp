#include "zqBaseQmlContextObject.h"

#include "zqColorSliderHelper.h"

zqBaseQmlContextObject::zqBaseQmlContextObject(QObject* parent)
    : QObject(parent)
    , m_isPublicVersion(RAVELIN_PUBLIC)
{
}

QColor zqBaseQmlContextObject::getColorFromValue(int value) const
{
    return zqColorSliderHelper::getColorFromValue(value);
}

int zqBaseQmlContextObject::getValueFromColor(const QColor& color) const
{
    return zqColorSliderHelper::getValueFromColor(color);
}
