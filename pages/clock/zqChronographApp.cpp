#include "zqChronographApp.h"

zqChronographApp::zqChronographApp(QObject* parent)
    : zqPropertyObject(parent)
    , m_countdown(new zqCountdown(this))
    , m_stopwatch(new zqStopwatch(this))
    , m_fontControl(new zqFontControl("chronograph", zqFontControl::MODE_NO_3D, this))
{
    for (zqTimerControl* timer : std::initializer_list<zqTimerControl*>{m_countdown, m_stopwatch}) {
        connect(timer, &zqTimerControl::isActiveChanged, this, &zqChronographApp::showState);
        connect(timer, &zqTimerControl::isPausedChanged, this, &zqChronographApp::showState);
        connect(this, &zqChronographApp::isBezierChanged, timer, &zqTimerControl::set_isBezier);
        m_fontControl->init(timer);
    }
    connect(this, &zqChronographApp::isActiveChanged, this, &zqChronographApp::showTimer);
    connect(this, &zqChronographApp::isTimerChanged, this, &zqChronographApp::showTimer);
    connect(this, &zqChronographApp::secTextValueChanged, this, &zqChronographApp::readSeconds);
}

zqTimerControl* zqChronographApp::shownTimer() const
{
    return get_isTimer() ? static_cast<zqTimerControl*>(m_stopwatch) : m_countdown;
}

void zqChronographApp::showTimer()
{
    if (get_isActive())
        shownTimer()->activate();
    showState();
}

void zqChronographApp::showState()
{
    update_isRunning(shownTimer()->get_isActive());
    update_isPaused(shownTimer()->get_isPaused());
}

void zqChronographApp::readSeconds(const QString& text)
{
    bool isNumber = false;
    const int seconds = text.toInt(&isNumber);
    const bool isOk = isNumber && seconds >= 0;
    m_countdown->set_secondsValue(isOk ? seconds : 0);
    update_isSecTextOk(isOk || text.isEmpty());
}
