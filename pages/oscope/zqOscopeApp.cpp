#include "zqOscopeApp.h"

#include <qqml.h>

void zqOscopeApp::registerMetaTypes()
{
    qmlRegisterUncreatableType<zqOscope>("Corvane", 1, 0, "ZqOscopeMode", "ZqOscopeMode enum can't be created");
}

zqOscopeApp::zqOscopeApp(QObject* parent)
    : zqAbstractApp("oscopeApp", tr("Oscope"), parent)
    , m_oscope(new zqOscope(this))
{
    qmlRegisterAnonymousType<zqOscopeApp>("Corvane", 1);
    qmlRegisterAnonymousType<zqOscope>("Corvane", 1);
    update_qml("qrc:/qml/ZqOscopeApp.qml");
    update_hasAutoMode(true);
    hasFxSupport = true;

    connect(this, &zqOscopeApp::isAutoModeChanged, m_oscope, &zqOscope::setAutoAppMode);
    connect(this, &zqOscopeApp::isAutoModeChanged, this, &zqOscopeApp::updateSound);
    connect(this, &zqOscopeApp::isAutoSoundEnabledChanged, this, &zqOscopeApp::updateSound);
}

/// Only autoplay can be silent.
void zqOscopeApp::updateSound()
{
    m_oscope->setSoundEnabled(get_isAutoSoundEnabled() || !get_isAutoMode());
}
