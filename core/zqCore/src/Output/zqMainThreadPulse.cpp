#include "zqMainThreadPulse.h"

zqMainThreadPulse::zqMainThreadPulse()
{
    m_timer.setInterval(Beat);
    QObject::connect(&m_timer, &QTimer::timeout, &m_timer, [this] {
        if (m_session.isAnswered())
            m_confirmed = std::exchange(m_latest, Clock::now());
    });
}

void zqMainThreadPulse::start()
{
    m_latest = Clock::now();
    m_confirmed = m_latest;
    m_timer.start();
}
