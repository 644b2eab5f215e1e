#include "zqMidiKeyApp.h"

#include "zqCore.h"
#include "zqMidiHandler.h"
#include "zqService.h"
#include "zqVisualizationTask.h"

#include <QKeyEvent>
#include <qqml.h>

void zqMidiKeyApp::registerMetaTypes()
{
    qmlRegisterUncreatableType<zqMidiKeyApp>("Corvane", 1, 0, "ZqMidiKeyType", "ZqMidiKeyType enum can't be created");
}

zqMidiKeyApp::zqMidiKeyApp(QObject* parent)
    : zqAbstractApp("midiKeyApp", tr("Midi Key"), parent)
{
    qmlRegisterAnonymousType<zqMidiKeyApp>("Corvane", 1);
    update_qml("qrc:/qml/ZqMidiKeyApp.qml");

    connect(this, &zqMidiKeyApp::isEditModeEnabledChanged, &m_visualizer, &zqMidiKeyVisualizer::setEditModeEnabled);
    connect(this, &zqMidiKeyApp::isEditModeEnabledChanged, this, &zqMidiKeyApp::update_hasArrowKeys);
    connect(this, &zqMidiKeyApp::editSensibilityChanged, &m_visualizer, &zqMidiKeyVisualizer::setEditSensibility);
    connect(this, &zqMidiKeyApp::releasedDecayChanged, &m_visualizer, &zqMidiKeyVisualizer::setReleasedDecay);
    connect(this, &zqMidiKeyApp::pressedDecayChanged, &m_visualizer, &zqMidiKeyVisualizer::setPressedDecay);
    connect(this, &zqMidiKeyApp::sustainedDecayChanged, &m_visualizer, &zqMidiKeyVisualizer::setSustainedDecay);
}

void zqMidiKeyApp::startApp()
{
    m_hold.take();
    if (zqMidiHandler* handler = findService<zqMidiHandler>())
        handler->set_isActive(true);
    zqCore::instance()->task()->setVisualizer(&m_visualizer, 0);
}

void zqMidiKeyApp::stopApp()
{
    m_hold.giveBack();
}

bool zqMidiKeyApp::eventFilter(QObject* watched, QEvent* event)
{
    if (event->type() == QEvent::KeyPress || event->type() == QEvent::KeyRelease) {
        auto* key = static_cast<QKeyEvent*>(event);
        if (m_visualizer.handleKeyEvent(key)) {
            event->accept();
            return true;
        }
    }
    return zqAbstractApp::eventFilter(watched, event);
}
