#include "zqMultipleProjectorsSetup.h"

#include "zqCore.h"
#include "zqFilterManager.h"

#include <qqml.h>

void zqMultipleProjectorsSetup::registerMetaTypes()
{
    zqProjectorSetup::registerMetaTypes();
}

zqMultipleProjectorsSetup::zqMultipleProjectorsSetup(QObject* parent)
    : zqPropertyObject(parent)
    , m_projectors(new zqObjectListModel<zqProjectorSetup>(this, "projectorId", "projectorId"))
{
    qmlRegisterAnonymousType<zqProjectorSetup>("Corvane", 1);
    zqFilterManager* filters = zqCore::instance()->filterManager();
    m_projectors->append(new zqProjectorSetup("", filters->hardwareFilter(), this));
    m_projectors->append(new zqProjectorSetup("1", filters->hardwareFilter2(), this));
}

void zqMultipleProjectorsSetup::restore(bool isReset)
{
    for (zqProjectorSetup* projector : m_projectors->items())
        projector->restore(isReset);
}
