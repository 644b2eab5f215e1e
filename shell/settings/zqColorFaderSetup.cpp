#include "zqColorFaderSetup.h"

#include "zqCore.h"
#include "zqFilterManager.h"

zqColorFaderSetup::zqColorFaderSetup(QObject* parent)
    : zqStoredObject(parent)
{
    zqColorFaderFilter* fader = zqCore::instance()->filterManager()->colorFaderFilter();
    store("rValue", "setup_colorFader/r", 100, [=] { fader->red = m_rValue / 100.0f; });
    store("gValue", "setup_colorFader/g", 100, [=] { fader->green = m_gValue / 100.0f; });
    store("bValue", "setup_colorFader/b", 100, [=] { fader->blue = m_bValue / 100.0f; });
    restore();
}
