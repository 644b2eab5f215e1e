#include "zqBurnApp.h"

#include "zqAppCore.h"
#include "zqFilterManager.h"
#include "zqService.h"
#include "zqSetup.h"

#include <qqml.h>

/// Of the first projector.
static zqImageSetup* imageSetup()
{
    const zqSetup* setup = findService(&zqAppCore::setup);
    return setup ? setup->multipleProjectors()->projectors()->first()->image() : nullptr;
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

    const auto apply = [this] {
        applyAppFilters();
    };
    store("positionXValue", "burnApp/positionX", 0, apply, 0);
    store("positionYValue", "burnApp/positionY", 0, apply, 0);
    store("isFlipX", "burnApp/isFlipX", false, apply);
    store("isFlipY", "burnApp/isFlipY", false, apply);
    restoreStored();

    if (const zqImageSetup* image = imageSetup())
        connect(image, &zqImageSetup::placeApplied, this, &zqBurnApp::applyAppFilters);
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
    zqHardwareFilter* projector = filters->hardwareFilter();
    projector->shiftFilter()->x = m_positionXValue / Percent;
    projector->shiftFilter()->y = m_positionYValue / Percent;
    projector->flipFilter()->x = m_isFlipX;
    projector->flipFilter()->y = m_isFlipY;
}

void zqBurnApp::restoreGlobalFilters()
{
    if (zqImageSetup* image = imageSetup())
        image->applyPlace();
}
