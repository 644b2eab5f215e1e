#include "zqBaseQmlContextObject.h"

#include "zqAppPlatform.h"
#include "zqColorSliderHelper.h"

zqBaseQmlContextObject::zqBaseQmlContextObject(QObject* parent)
    : QObject(parent)
    , m_isPublicVersion(RAVELIN_PUBLIC)
    , m_isDebugMode(zqAppPlatform::isDebugMode())
{
}

QColor zqBaseQmlContextObject::getTransparentColor(QColor color, float alpha) const
{
    color.setAlphaF(alpha);
    return color;
}

QColor zqBaseQmlContextObject::getColorFromValue(int value) const
{
    return zqColorSliderHelper::getColorFromValue(value);
}

int zqBaseQmlContextObject::getValueFromColor(const QColor& color) const
{
    return zqColorSliderHelper::getValueFromColor(color);
}
