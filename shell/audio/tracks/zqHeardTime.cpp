#include "zqHeardTime.h"

#include <algorithm>
#include <cmath>

static constexpr double FollowSeconds = 0.5; ///< until a third of a difference is left

void zqHeardTime::start(double place, double now)
{
    m_place = m_least = place;
    m_since = now;
    m_lead = 0;
    m_isRunning = true;
}

void zqHeardTime::hear(double place, double now)
{
    if (!m_isRunning)
        return;
    m_least = at(now);
    m_lead = place - m_least;
    m_place = place;
    m_since = now;
}

void zqHeardTime::pause(double now)
{
    m_least = at(now);
    m_isRunning = false;
}

double zqHeardTime::at(double now) const
{
    if (!m_isRunning)
        return m_least;
    const double passed = std::max(now - m_since, 0.0);
    return std::max(m_least, m_place + passed - m_lead * std::exp(-passed / FollowSeconds));
}
