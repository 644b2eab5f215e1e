#include "zqManualBpmBeat.h"

#include "zqManualBpm.h"

#include <algorithm>
#include <cmath>

static constexpr int TimerIntervalMs = 50;
static constexpr float SlowestManualBpm = 0.005f;

zqManualBpmBeat::zqManualBpmBeat(const zqManualBpm* manualBpm, QObject* parent)
    : QObject(parent)
    , m_manualBpm(manualBpm)
    , m_timer(this)
{
    m_timer.setInterval(TimerIntervalMs);
    connect(&m_timer, &QTimer::timeout, this, [this] { advanceTo(m_clock.elapsed()); });
}

void zqManualBpmBeat::start()
{
    {
        const std::lock_guard lock(m_mutex);
        m_clock.start();
        m_lastDueMs = 0;
        m_beats = 0;
    }
    m_timer.start();
}

void zqManualBpmBeat::stop()
{
    m_timer.stop();
    const std::lock_guard lock(m_mutex);
    m_clock.invalidate();
}

void zqManualBpmBeat::advanceTo(qint64 elapsedMs)
{
    const float bpm = m_manualBpm->bpm();
    if (!(bpm >= SlowestManualBpm))
        return;
    {
        const std::lock_guard lock(m_mutex);
        const double periodMs = 60000.0 / bpm;
        const double periods = std::floor((elapsedMs - m_lastDueMs) / periodMs);
        if (periods < 1)
            return;
        // Counted from when the beat was due, so that its lateness doesn't slow the tempo. Beats missed in a stall are
        // lost.
        m_lastDueMs += periods * periodMs;
        m_beats += periods;
    }
    emit beatDetected();
}

double zqManualBpmBeat::place() const
{
    const std::lock_guard lock(m_mutex);
    return m_beats + sinceBeat();
}

float zqManualBpmBeat::progress() const
{
    const std::lock_guard lock(m_mutex);
    return float(std::clamp(sinceBeat(), 0.0, 1.0));
}

/// In beats; more than one when the next is late.
double zqManualBpmBeat::sinceBeat() const
{
    return m_clock.isValid() ? (m_clock.elapsed() - m_lastDueMs) * m_manualBpm->bpm() / 60000 : 0;
}
