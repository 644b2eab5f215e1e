#include "zqBpmBeatDetector.h"

#include "zqBeatDetector.h"

static constexpr float SpanMs = 2000;
static constexpr int SpansPerMinute = 30;

zqBpmBeatDetector::zqBpmBeatDetector(zqBeatDetector* base, QObject* parent)
    : QObject(parent)
{
    // Direct: the beats arrive on the thread that calls `process`, not on the one that made this object.
    connect(
        base, &zqBeatDetector::beatDetected, this, [this] { ++m_beats; }, Qt::DirectConnection);
}

void zqBpmBeatDetector::process(float delta)
{
    m_elapsed += delta * 1000;
    if (m_elapsed <= SpanMs)
        return;
    m_bpm = m_beats * SpansPerMinute;
    m_beats = 0;
    m_elapsed = 0;
}

void zqBpmBeatDetector::reset()
{
    m_elapsed = 0;
    m_beats = 0;
    m_bpm = 0;
}
