#include "zqCalibrationPicture.h"

#include "zqBaseAppManager.h"
#include "zqCore.h"
#include "zqHardwareManager.h"
#include "zqLaserController.h"
#include "zqService.h"
#include "zqUsbHardwareManager.h"
#include "zqVisualizationTask.h"

void showCalibration(zqCalibrationPicture kind, zqVisualizer* picture)
{
    const zqCore* core = zqCore::instance();
    const auto* pages = findService<zqBaseAppManager>();
    const bool hasPower = !pages || !pages->currentApp() || pages->currentApp()->get_hasPower();
    const bool isCovered = core->task()->getTopVisualizer() != core->task()->getBaseVisualizer();
    if (!picture && !hasPower && isCovered)
        core->laserController()->switchOff();
    core->task()->setVisualizer(picture, int(kind));
    // The picture itself is for every projector.
    const bool isPageShown = core->task()->getTopVisualizer() == core->task()->getBaseVisualizer();
    core->hardwareManager()->usb()->setOnlyFirst(!hasPower && isPageShown);
}
