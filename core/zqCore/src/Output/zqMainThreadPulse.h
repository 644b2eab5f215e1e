#pragma once

#include "zqElapsedClock.h"
#include "zqSessionPing.h"

#include <QTimer>

#include <atomic>

/// Tells the output loops whether the main thread still answers, and whether the desktop still answers the main thread:
/// while one of them hangs, nobody can switch the laser off.
class zqMainThreadPulse
{
public:
    using Clock = zqElapsedClock;

    static constexpr std::chrono::milliseconds Beat{200};
    static constexpr std::chrono::seconds LongestPause{2};

    /// Main thread.
    zqMainThreadPulse();
    void start();
    void stop() { m_timer.stop(); }

    /// Any thread.
    bool isFelt(Clock::time_point now) const { return now - m_confirmed.load() < LongestPause; }

private:
    QTimer m_timer;
    zqSessionPing m_session;
    Clock::time_point m_latest;
    /// The beat before the latest: after a pause, what the user did meanwhile comes first, and may have been Escape.
    std::atomic<Clock::time_point> m_confirmed{Clock::time_point()};
};
