#include "zqImageSetup.h"

#include "zqCore.h"
#include "zqFilterManager.h"
#include "zqSetup.h"
#include "zqSetupKey.h"

zqImageSetup::zqImageSetup(zqSetup* setup, const QString& projectorId, zqHardwareFilter* filter, QObject* parent)
    : zqStoredObject(parent)
    , m_setup(setup)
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
        if (isLocked)
            set_maxZoomYValue(m_maxZoomXValue);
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
    connect(setup, &zqSetup::isZoomValueChanged, this, &zqImageSetup::updateIsPositionsAvailable);
    connect(setup, &zqSetup::zoomValueChanged, this, &zqImageSetup::updateIsPositionsAvailable);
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

void zqImageSetup::updateIsPositionsAvailable()
{
    const bool isZoomedOut = m_setup->get_isZoomValue() && m_setup->get_zoomValue() != 100;
    update_isPositionXAvailable(isZoomedOut || m_maxZoomXValue != 100);
    update_isPositionYAvailable(isZoomedOut || m_maxZoomYValue != 100);
}
