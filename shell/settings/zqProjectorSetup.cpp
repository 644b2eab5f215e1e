#include "zqProjectorSetup.h"

#include <qqml.h>

void zqProjectorSetup::registerMetaTypes()
{
    zqColorSetup::registerMetaTypes();
}

zqProjectorSetup::zqProjectorSetup(const QString& projectorId, zqHardwareFilter* filter, QObject* parent)
    : zqPropertyObject(parent)
    , m_projectorId(projectorId)
    , m_color(new zqColorSetup(projectorId, filter, this))
    , m_deadzone(new zqDeadzoneSetup(projectorId, filter, this))
    , m_image(new zqImageSetup(projectorId, filter, this))
{
    qmlRegisterAnonymousType<zqColorSetup>("Corvane", 1);
    qmlRegisterAnonymousType<zqDeadzoneSetup>("Corvane", 1);
    qmlRegisterAnonymousType<zqImageSetup>("Corvane", 1);
    restore();
}

void zqProjectorSetup::restore(bool isReset)
{
    m_color->restore(isReset);
    m_deadzone->restore(isReset);
    m_image->restore(isReset);
}
