#include "zqBurnApp.h"

#include "zqCore.h"
#include "zqFilterManager.h"
#include "zqHardwareManager.h"
#include "zqService.h"
#include "zqSetup.h"
#include "zqUsbHardwareManager.h"

#include <qqml.h>

/// Of both places.
static std::vector<zqImageSetup*> imageSetups()
{
    std::vector<zqImageSetup*> images;
    if (const zqSetup* setup = findService<zqSetup>()) {
        for (const zqProjectorSetup* projector : setup->multipleProjectors()->projectors()->items())
            images.push_back(projector->image());
    }
    return images;
}

/// Whether the only projector stands at the second place.
static bool isSecondAlone()
{
    const zqHardwareManager* hardware = findService(&zqCore::hardwareManager);
    return hardware && hardware->usb()->isTaken(zqPlaces::Second) && !hardware->usb()->isTaken(zqPlaces::First);
}

void zqBurnApp::registerMetaTypes()
{
    qmlRegisterUncreatableType<zqBurnMulti>("Corvane", 1, 0, "ZqBurnMode", "ZqBurnMode enum can't be created");
}

zqBurnApp::zqBurnApp(QObject* parent)
    : zqAbstractApp("burnApp", tr("Burn"), parent)
    , m_multiBurn(new zqBurnMulti(this))
{
    qmlRegisterAnonymousType<zqBurnApp>("Corvane", 1);
    qmlRegisterAnonymousType<zqBurnMulti>("Corvane", 1);
    update_qml("qrc:/qml/ZqBurnApp.qml");
    update_hasPower(false); // its preview, too

    const auto apply = [this] {
        applyAppFilters();
    };
    store("positionXValue", "burnApp/positionX", 0, apply, 0);
    store("positionYValue", "burnApp/positionY", 0, apply, 0);
    store("isFlipX", "burnApp/isFlipX", false, apply);
    store("isFlipY", "burnApp/isFlipY", false, apply);
    restoreStored();

    connect(m_multiBurn, &zqBurnMulti::isRunningChanged, this, [this](bool isRunning) {
        update_leaveWarning(isRunning ? tr("The burn would end here, and could not go on later.") : QString());
    });
    for (const zqImageSetup* image : imageSetups())
        connect(image, &zqImageSetup::placeApplied, this, &zqBurnApp::applyAppFilters);
    if (const zqHardwareManager* hardware = findService(&zqCore::hardwareManager))
        connect(hardware->usb(), &zqUsbHardwareManager::deviceCountChanged, this, &zqBurnApp::restoreGlobalFilters);
    if (zqFilterManager* filters = findService(&zqCore::filterManager))
        connect(m_multiBurn, &zqBurnMulti::isRunningChanged, filters, &zqFilterManager::setIsPlaceHeld);
}

void zqBurnApp::startApp()
{
    m_hold.take();
    applyAppFilters();
    m_multiBurn->set_isActive(true);
}

void zqBurnApp::stopApp()
{
    m_multiBurn->set_isActive(false);
    restoreGlobalFilters();
    m_hold.giveBack();
}

void zqBurnApp::resetSettings()
{
    zqAbstractApp::resetSettings();
    restoreStored(true, {"positionXValue", "positionYValue", "isFlipX", "isFlipY"});
}

/// Links move sliders while another page shows its content, and while a burn runs.
void zqBurnApp::applyAppFilters()
{
    zqFilterManager* filters = findService(&zqCore::filterManager);
    if (!get_isActive() || !filters || filters->isPlaceHeld())
        return;
    zqHardwareFilter* projector = isSecondAlone() ? filters->hardwareFilter2() : filters->hardwareFilter();
    projector->shiftFilter()->x = m_positionXValue / Percent;
    projector->shiftFilter()->y = m_positionYValue / Percent;
    projector->flipFilter()->x = m_isFlipX;
    projector->flipFilter()->y = m_isFlipY;
}

void zqBurnApp::restoreGlobalFilters()
{
    for (zqImageSetup* image : imageSetups())
        image->applyPlace();
}
