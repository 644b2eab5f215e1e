#include "zqBurnApp.h"

#include "zqAppCore.h"
#include "zqFilterManager.h"
#include "zqService.h"
#include "zqSetup.h"

#include <qqml.h>

/// Works on a page and on a projector's settings alike: their names are the same.
template <typename Place> static void place(const Place& picture)
{
    zqFilterManager* filters = findService(&zqCore::filterManager);
    if (!filters)
        return;
    zqHardwareFilter* projector = filters->hardwareFilter();
    projector->shiftFilter()->x = float(picture.get_positionXValue()) / 100;
    projector->shiftFilter()->y = float(picture.get_positionYValue()) / 100;
    projector->flipFilter()->x = picture.get_isFlipX();
    projector->flipFilter()->y = picture.get_isFlipY();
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

/// Links move sliders while another page shows its content.
void zqBurnApp::applyAppFilters()
{
    if (get_isActive())
        place(*this);
}

void zqBurnApp::restoreGlobalFilters()
{
    if (const zqSetup* setup = findService(&zqAppCore::setup))
        place(*setup->multipleProjectors()->projectors()->first()->image());
}
