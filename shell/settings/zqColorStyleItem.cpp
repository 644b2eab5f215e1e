#include "zqColorStyleItem.h"

#include "zqAbstractApp.h"

zqColorStyleItem::zqColorStyleItem(zqAbstractApp* app, bool isEnabledAtFirst, QObject* parent)
    : zqStoredObject(parent)
    , m_app(app)
{
    m_enabled = isEnabledAtFirst;
    store("enabled", app->appId() + "/colorStyleEnabled", isEnabledAtFirst);
    restoreStored();
}
