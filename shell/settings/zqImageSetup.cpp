#include "zqImageSetup.h"

#include "zqCore.h"
#include "zqFilterManager.h"
#include "zqSetupKey.h"

#include <algorithm>

zqImageSetup::zqImageSetup(const QString& projectorId, zqHardwareFilter* filter, QObject* parent)
    : zqStoredObject(parent)
    , m_filter(filter)
{
    const QString key = getSetupKey(projectorId);
    store("brightness", key + "/brightness", 100, [=] { filter->powerFilter()->factor = m_brightness / Percent; });
    store("isLockZoom", key + "/isLockZoom", true);
    const auto place = [this] {
        applyPlace();
    };
    store("maxZoomXValue", key + "/maxZoomX", 100, place);
    store("maxZoomYValue", key + "/maxZoomY", 100, place);
    store("positionXValue", key + "/positionX", 0, place);
    store("positionYValue", key + "/positionY", 0, place);
    store("isFlipX", key + "/isFlipX", false, place);
    store("isFlipY", key + "/isFlipY", false, place);
    store("keystoneXValue", key + "/keystoneX", 0, place);
    store("keystoneYValue", key + "/keystoneY", 0, place);
    connect(zqCore::instance()->filterManager(), &zqFilterManager::placeReleased, this, &zqImageSetup::applyPlace);
    store("offset", key + "/offset", 4, [=] { filter->setOffset(m_offset); });

    connect(this, &zqImageSetup::isLockZoomChanged, this, [this](bool isLocked) {
        if (!isLocked)
            return;
        // The smaller one: a strip above people's heads must not grow.
        const int zoom = std::min(m_maxZoomXValue, m_maxZoomYValue);
        set_maxZoomXValue(zoom);
        set_maxZoomYValue(zoom);
    });
    connect(this, &zqImageSetup::maxZoomXValueChanged, this, [this](int zoom) {
        if (m_isLockZoom)
            set_maxZoomYValue(zoom);
        updateIsPositionsAvailable();
    });
    connect(this, &zqImageSetup::maxZoomYValueChanged, this, [this](int zoom) {
        if (m_isLockZoom)
            set_maxZoomXValue(zoom);
        updateIsPositionsAvailable();
    });
    updateIsPositionsAvailable();
    restore();
}

void zqImageSetup::applyPlace()
{
    if (zqCore::instance()->filterManager()->isPlaceHeld())
        return;
    m_filter->scaleFilter()->setXScale(m_maxZoomXValue / Percent);
    m_filter->scaleFilter()->setYScale(m_maxZoomYValue / Percent);
    m_filter->shiftFilter()->x = m_positionXValue / Percent;
    m_filter->shiftFilter()->y = m_positionYValue / Percent;
    m_filter->flipFilter()->x = m_isFlipX;
    m_filter->flipFilter()->y = m_isFlipY;
    m_filter->setKeystoneX(m_keystoneXValue / Percent);
    m_filter->setKeystoneY(m_keystoneYValue / Percent);
    emit placeApplied();
}

void zqImageSetup::setZoomedOut(bool isZoomedOut)
{
    m_isZoomedOut = isZoomedOut;
    updateIsPositionsAvailable();
}

void zqImageSetup::updateIsPositionsAvailable()
{
    update_isPositionXAvailable(m_isZoomedOut || m_maxZoomXValue != 100);
    update_isPositionYAvailable(m_isZoomedOut || m_maxZoomYValue != 100);
}
