#include "zqProjectionSetup.h"

#include "zqCore.h"
#include "zqDataDispatcher.h"
#include "zqFilterManager.h"
#include "zqSettingsWrapper.h"
#include "zqSimulatorEngine.h"
#include "zqSimulatorGrid.h"
#include "zqVisualizationTask.h"

#include <cmath>

static const QString XKey = QStringLiteral("projectionSetup/x");
static const QString YKey = QStringLiteral("projectionSetup/y");

static float wrap(float halfTurns)
{
    if (halfTurns > zqProjectionSetup::Max)
        return zqProjectionSetup::Min;
    return halfTurns < zqProjectionSetup::Min ? zqProjectionSetup::Max : halfTurns;
}

static float stored(const QString& key)
{
    const float halfTurns = appSettings()->value(key, 0).toFloat();
    return std::isnan(halfTurns) ? 0 : qBound(zqProjectionSetup::Min, halfTurns, zqProjectionSetup::Max);
}

zqProjectionSetup::zqProjectionSetup(QObject* parent)
    : zqPropertyObject(parent)
{
    QSettings* settings = appSettings();
    const zqCore* core = zqCore::instance();
    zqVisualizationTask* task = core->task();
    zq3dRotateFilter* rotation = core->filterManager()->rotate3dFilter();
    zqSimulatorGrid* grid = core->dataDispatcher()->simulatorEngine()->grid();

    connect(this, &zqProjectionSetup::xChanged, this, [=](float x) {
        settings->setValue(XKey, double(x));
        task->setRotX(x);
        rotation->setX(x);
        grid->setRotX(x);
    });
    connect(this, &zqProjectionSetup::yChanged, this, [=](float y) {
        settings->setValue(YKey, double(y));
        task->setRotY(y);
        rotation->setY(y);
        grid->setRotY(y);
    });
    connect(this, &zqProjectionSetup::isGridVisibleChanged, grid, &zqSimulatorGrid::setEnabled);
    restore();
}

void zqProjectionSetup::setX(float x)
{
    if (zqProperty::isInRange("update_x", wrap(x), Min, Max))
        update_x(wrap(x));
}

void zqProjectionSetup::setY(float y)
{
    if (zqProperty::isInRange("update_y", wrap(y), Min, Max))
        update_y(wrap(y));
}

void zqProjectionSetup::restore(bool isReset)
{
    setX(isReset ? 0 : stored(XKey));
    setY(isReset ? 0 : stored(YKey));
}
