#include "zqVisAbstractApp.h"

#include "zqVisAbstractGenerator.h"

#include <qqml.h>

void zqVisAbstractApp::registerMetaTypes()
{
    qmlRegisterAnonymousType<zqVisAbstractGenerator>("Corvane", 1);
    qmlRegisterAnonymousType<zqVisAbstractModel>("Corvane", 1);
    qmlRegisterAnonymousType<zqVisAbstractObject>("Corvane", 1);
}

zqVisAbstractApp::zqVisAbstractApp(QObject* parent)
    : zqAbstractApp("visAbstractApp", tr("Abstracts"), parent)
    , m_generator(new zqVisAbstractGenerator(this))
{
    hasFxSupport = true;
    update_hasAutoMode(true);
    update_qml("qrc:/qml/ZqVisAbstractApp.qml");
    connect(this, &zqVisAbstractApp::isAutoModeChanged, m_generator, &zqVisAbstractGenerator::setAutoAppMode);
    connect(m_generator, &zqVisAbstractGenerator::modeVisChanged, this, &zqVisAbstractApp::showTitle);
    showTitle();
}

void zqVisAbstractApp::showTitle()
{
    update_contentTitle(m_generator->modelVis().value(m_generator->get_modeVis()));
}

void zqVisAbstractApp::startApp()
{
    m_generator->set_isActive(true);
}

void zqVisAbstractApp::stopApp()
{
    m_generator->set_isActive(false);
}

void zqVisAbstractApp::resetSettings()
{
    zqAbstractApp::resetSettings();
    m_generator->resetSettings();
}

zqManagerInterface* zqVisAbstractApp::steps()
{
    return m_generator;
}
