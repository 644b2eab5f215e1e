#include "zqImageSetup.h"

#include "zqHardwareFilter.h"
#include "zqSetup.h"
#include "zqSetupKey.h"

zqImageSetup::zqImageSetup(zqSetup* setup, const QString& projectorId, zqHardwareFilter* filter, QObject* parent)
    : zqStoredObject(parent)
    , m_setup(setup)
{
    const QString key = getSetupKey(projectorId);
    store("brightness", key + "/brightness", 100, [=] { filter->powerFilter()->factor = m_brightness / Percent; });
    store("isLockZoom", key + "/isLockZoom", true);
    store(
        "maxZoomXValue", key + "/maxZoomX", 100, [=] { filter->scaleFilter()->setXScale(m_maxZoomXValue / Percent); });
    store(
        "maxZoomYValue", key + "/maxZoomY", 100, [=] { filter->scaleFilter()->setYScale(m_maxZoomYValue / Percent); });
    store("positionXValue", key + "/positionX", 0, [=] { filter->shiftFilter()->x = m_positionXValue / Percent; });
    store("positionYValue", key + "/positionY", 0, [=] { filter->shiftFilter()->y = m_positionYValue / Percent; });
    store("isFlipX", key + "/isFlipX", false, [=] { filter->flipFilter()->x = m_isFlipX; });
    store("isFlipY", key + "/isFlipY", false, [=] { filter->flipFilter()->y = m_isFlipY; });
    store("keystoneXValue", key + "/keystoneX", 0, [=] { filter->setKeystoneX(m_keystoneXValue / Percent); });
    store("keystoneYValue", key + "/keystoneY", 0, [=] { filter->setKeystoneY(m_keystoneYValue / Percent); });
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

void zqImageSetup::updateIsPositionsAvailable()
{
    const bool isZoomedOut = m_setup->get_isZoomValue() && m_setup->get_zoomValue() != 100;
    update_isPositionXAvailable(isZoomedOut || m_maxZoomXValue != 100);
    update_isPositionYAvailable(isZoomedOut || m_maxZoomYValue != 100);
}
