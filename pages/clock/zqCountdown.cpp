#include "zqCountdown.h"

#include "zqCountdownVisualizer.h"
#include "zqNotificationManager.h"
#include "zqTools.h"

zqCountdown::zqCountdown(QObject* parent)
    : zqCountdown(new zqCountdownVisualizer, parent)
{
}

zqCountdown::zqCountdown(zqCountdownVisualizer* visualizer, QObject* parent)
    : zqTimerControl(visualizer, parent)
    , m_visualizer(visualizer)
    , m_bell(zqTools::resourceDir() + "/sound/clock/bell.wav")
{
    connect(this, &zqCountdown::secondsValueChanged, this, &zqCountdown::applySecondsTime);
    for (const auto part : {&zqCountdown::hoursChanged, &zqCountdown::minutesChanged, &zqCountdown::secondsChanged})
        connect(this, part, this, &zqCountdown::applyTime);
    connect(m_visualizer, &zqCountdownVisualizer::finished, this, &zqCountdown::onFinished);
}

void zqCountdown::applySecondsTime(int time)
{
    m_isSplitting = true; // a pause would end at a time that is only half set
    update_seconds(time % 60);
    update_minutes(time / 60 % 60);
    update_hours(time / 3600 % 24);
    m_isSplitting = false;
    applyTime();
}

void zqCountdown::applyTime()
{
    if (!m_isSplitting)
        m_visualizer->setTime({get_hours(), get_minutes(), get_seconds()});
}

void zqCountdown::onFinished()
{
    m_bell.play();
    zqNotificationManager::showToast(tr("The countdown is over"));
    update_isActive(false);
    update_isPaused(false);
}
