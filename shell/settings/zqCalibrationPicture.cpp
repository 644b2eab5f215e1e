#include "zqCalibrationPicture.h"

#include "zqBaseAppManager.h"
#include "zqCore.h"
#include "zqLaserController.h"
#include "zqService.h"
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
}
