#include "zqAutoPlay.h"

#include "zqCore.h"
#include "zqFxManager.h"
#include "zqNotificationManager.h"
#include "zqService.h"
#include "zqSettingsWrapper.h"
#include "zqVisualizationTask.h"

#include <qqml.h>

#include <utility>

static constexpr int ProgressIntervalMs = 33;
static constexpr int TypingMs = 60000; ///< after a letter, which may not have been the last

zqAutoPlay::zqAutoPlay(const QString& id, QObject* parent, double duration)
    : zqStoredObject(parent)
    , m_id(id)
    , m_timer(new zqAutoPlayTimer(findService(&zqCore::musicManager), this))
    , m_tempTimer(new zqSecTimer(this))
    , m_playMode(new zqPlayMode(this))
{
    qmlRegisterAnonymousType<zqAutoPlayTimer>("Corvane", 1);
    qmlRegisterAnonymousType<zqPlayMode>("Corvane", 1);
    qmlRegisterAnonymousType<zqSecTimer>("Corvane", 1);

    m_duration = duration;
    m_timer->set_duration(duration);
    m_tempTimer->set_isSingleShot(true);
    m_playMode->disableRepeat();
    m_progressTimer.setInterval(ProgressIntervalMs);
    m_typing.setInterval(TypingMs);
    m_typing.setSingleShot(true);

    connectParts();
    storeSettings();
}

/// With one effect chosen or ticked, autoplay that changes only effects would look broken.
void zqAutoPlay::tellIfNothingChanges()
{
    const auto* effects = findService<zqFxManager>();
    const bool isIdle = m_playMode->get_isPlaying() && get_isFxOnly() && effects && effects->get_isActive()
        && !effects->get_currentGroup()->canDrawOthers();
    if (!std::exchange(m_isIdle, isIdle) && isIdle)
        zqNotificationManager::showToast(
            tr("Autoplay finds no other effect to play here.\nChoose Random or Color, and tick several"));
}

void zqAutoPlay::connectParts()
{
    // Before anybody else hears of a step.
    for (const auto moved : {&zqAutoPlay::nextTriggered, &zqAutoPlay::previousTriggered})
        connect(this, moved, this, &zqAutoPlay::holdPicture);
    connect(m_playMode, &zqPlayMode::isPlayingChanged, this, &zqAutoPlay::tellIfNothingChanges);
    connect(this, &zqAutoPlay::isFxOnlyChanged, this, &zqAutoPlay::tellIfNothingChanges);
    connect(m_playMode, &zqPlayMode::isPlayingChanged, this, [this](bool playing) {
        m_timer->set_isActive(playing);
        if (!playing)
            m_tempTimer->set_isActive(false);
    });
    connect(m_timer, &zqAutoPlayTimer::nextTriggered, this, &zqAutoPlay::step);
    connect(m_tempTimer, &zqSecTimer::timeout, this, &zqAutoPlay::step);
    for (const auto moved : {&zqAutoPlay::nextTriggered, &zqAutoPlay::previousTriggered})
        connect(this, moved, m_timer, &zqAutoPlayTimer::restart);
    connect(m_tempTimer, &zqSecTimer::isActiveChanged, m_timer, &zqAutoPlayTimer::set_isBlocked);
    connect(this, &zqAutoPlay::durationChanged, m_timer, &zqAutoPlayTimer::set_duration);

    connect(m_timer, &zqAutoPlayTimer::isRunningChanged, this, &zqAutoPlay::switchProgress);
    connect(m_tempTimer, &zqSecTimer::isActiveChanged, this, &zqAutoPlay::switchProgress);
    connect(&m_progressTimer, &QTimer::timeout, this, &zqAutoPlay::updateProgress);

    connect(&m_typing, &QTimer::timeout, this, &zqAutoPlay::endTyping);
    // Whoever presses play wants to see it play.
    connect(m_playMode, &zqPlayMode::modeChanged, this, &zqAutoPlay::endTyping);
}

/// Of all that the listeners put on the laser only the last is shown: a page that a step brings takes the same step.
void zqAutoPlay::holdPicture()
{
    const auto step = std::make_shared<zqVisualizationTask::Step>(findService(&zqCore::task));
    QMetaObject::invokeMethod(
        this, [step] {}, Qt::QueuedConnection);
}

void zqAutoPlay::storeSettings()
{
    const QString prefix = "timer/" + m_id;
    store("isFxOnly", prefix + "/isFxOnly");
    store("duration", prefix + "/duration");
    restoreStored();

    QSettings* settings = appSettings();
    m_timer->set_isBeats(settings->value(prefix + "/isBeats", m_timer->get_isBeats()).toBool());
    connect(m_timer, &zqAutoPlayTimer::isBeatsChanged, this,
        [=](bool isBeats) { settings->setValue(prefix + "/isBeats", isBeats); });
}

void zqAutoPlay::step()
{
    if (!get_isFxOnly()) {
        emit nextTriggered();
        return;
    }
    if (auto* effects = findService<zqFxManager>())
        effects->nextIfRandom();
    tellIfNothingChanges(); // the user may have chosen one meanwhile
}

void zqAutoPlay::switchProgress()
{
    if (m_timer->get_isRunning() || m_tempTimer->get_isActive())
        m_progressTimer.start();
    else
        m_progressTimer.stop();
}

void zqAutoPlay::updateProgress()
{
    float value = m_timer->get_isRunning() ? m_timer->progress(ProgressIntervalMs) : 0;
    if (m_tempTimer->get_isActive())
        value = m_tempTimer->progress(ProgressIntervalMs);
    update_progress(int(value * 100));
}

bool zqAutoPlay::setDurationFromString(const QString& text)
{
    bool isNumber = false;
    const double duration = text.toDouble(&isNumber);
    // Written so that "nan" is refused too.
    if (!isNumber || !(duration >= MinDuration && duration <= MaxDuration))
        return false;
    set_duration(duration);
    return true;
}

void zqAutoPlay::stopSteps()
{
    if (!get_isFxOnly())
        m_playMode->reset();
}

void zqAutoPlay::waitForTyping()
{
    if (get_isFxOnly() || !m_playMode->get_isPlaying())
        return;
    m_timer->set_isBlocked(true);
    m_typing.start();
}

void zqAutoPlay::endTyping()
{
    m_typing.stop();
    m_timer->set_isBlocked(m_tempTimer->get_isActive());
}

void zqAutoPlay::reset()
{
    m_timer->reset();
    m_playMode->reset();
    set_duration(DefaultDuration);
}
