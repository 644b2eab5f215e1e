#pragma once

#include "zqTimeSource.h"

/// The time that a watch has run, pauses aside.
class zqRunTime
{
public:
    /// Runs on after a stop. While it runs, the current run starts over.
    void start()
    {
        m_startedAt = zqTimeSource::steadyMs();
        m_isRunning = true;
    }
    void stop()
    {
        m_before = ms();
        m_isRunning = false;
    }
    void reset() { *this = {}; }

    bool isRunning() const { return m_isRunning; }
    qint64 ms() const { return m_before + (m_isRunning ? zqTimeSource::steadyMs() - m_startedAt : 0); }

private:
    bool m_isRunning = false;
    qint64 m_startedAt = 0;
    qint64 m_before = 0; ///< milliseconds of the runs before this one
};
