#include "zqClockApp.h"

#include "clockTable.h"
#include "zqAutoPlayListener.h"
#include "zqClockVisualizer.h"
#include "zqCore.h"
#include "zqService.h"
#include "zqVisualizationTask.h"

#include <qqml.h>

void zqClockApp::registerMetaTypes()
{
    qmlRegisterUncreatableType<zqClockApp>("Corvane", 1, 0, "ZqClock", "zqClockApp enum can't be created");
}

zqClockApp::zqClockApp(QObject* parent)
    : zqAbstractApp("clockApp", tr("Clock"), parent)
    , m_clockGroup(new zqVisGroup("timeClock", this))
    , m_chronograph(new zqChronographApp(this))
{
    qmlRegisterAnonymousType<zqClockApp>("Corvane", 1);
    qmlRegisterAnonymousType<zqChronographApp>("Corvane", 1);
    qmlRegisterAnonymousType<zqCountdown>("Corvane", 1);
    qmlRegisterAnonymousType<zqStopwatch>("Corvane", 1);
    update_qml("qrc:/qml/ZqClockApp.qml");
    update_hasAutoMode(true);
    hasFxSupport = true;

    addClocks();
    connect(this, &zqClockApp::currentTypeChanged, this, &zqClockApp::showMode);
    if (const zqAutoPlay* autoPlay = m_clockGroup->manager()->autoPlayListener()->autoPlay())
        connect(autoPlay, &zqAutoPlay::nextTriggered, this, &zqClockApp::showClocksIfNothingRuns);
    store("is24", "clock/is24", true);
    restoreStored();
}

void zqClockApp::addClocks()
{
    m_clockGroup->set_title("Clock");
    QMap<QString, zqVisualizeItem> entries;
    for (zqClockVisualizer* clock : createClocks()) {
        connect(this, &zqClockApp::is24Changed, clock, &zqClockVisualizer::setIs24);
        insertVisualizer(clock, entries);
    }
    for (const zqVisualizeItem& entry : qAsConst(entries))
        m_clockGroup->addVisualizer(entry);
    m_clockGroup->init();

    connect(m_clockGroup, &zqVisGroup::contentIconChanged, this, &zqClockApp::update_contentIcon);
    connect(m_clockGroup, &zqVisGroup::contentTitleChanged, this, &zqClockApp::update_contentTitle);
    update_contentIcon(m_clockGroup->get_contentIcon());
    update_contentTitle(m_clockGroup->get_contentTitle());
}

zqVisManager* zqClockApp::manager() const
{
    return get_currentType() == Time ? m_clockGroup->manager() : nullptr;
}

/// A chronograph that doesn't run would stand still until autoplay's next step.
void zqClockApp::showClocksIfNothingRuns()
{
    if (get_isActive() && !m_chronograph->get_isRunning())
        set_currentType(Time);
}

/// What leaves the laser does so before the other takes it.
void zqClockApp::showMode()
{
    const zqVisualizationTask::Step step(findService(&zqCore::task));
    const bool areClocksShown = get_isActive() && get_currentType() == Time;
    const bool isChronographShown = get_isActive() && get_currentType() == Chronograph;
    if (!areClocksShown)
        m_clockGroup->set_isActive(false);
    m_chronograph->set_isActive(isChronographShown);
    if (areClocksShown)
        m_clockGroup->set_isActive(true);
}

zqVisualizeItem zqClockApp::getVisItem(const QString& id) const
{
    return m_clockGroup->visualizers().value(id);
}

bool zqClockApp::setVisById(const QString& id)
{
    return manager() && m_clockGroup->setCurrentVisualizer(id);
}

void zqClockApp::resetSettings()
{
    zqAbstractApp::resetSettings();
    restoreStored(true, {"is24"});
    if (manager())
        manager()->resetSettings();
}
