#include "zqTempoTracker.h"

#include "AudioBlock.h"
#include "TempoDetector.h"
#include "zqBeatGrid.h"
#include "zqSoundData.h"

#include <algorithm>
#include <cmath>
#include <utility>

static constexpr int FastHop = 490;
static constexpr float MissingSteps = 0.5f; ///< by which the detector measures every beat too short
static constexpr float Noticeable = 0.005f; ///< smaller values and changes of the detector count as none

zqTempoTracker::zqTempoTracker(bool fast, bool retrigger, QObject* parent)
    : QObject(parent)
    , m_retrigger(retrigger)
    , m_hopSize(fast ? FastHop : BlockFrames)
{
}

zqTempoTracker::~zqTempoTracker() = default;

void zqTempoTracker::loadLibrary()
{
    TempoDetector::load();
}

void zqTempoTracker::process(const zqSoundData* data, float delta, const zqBeatGrid* grid)
{
    m_pulse = std::max(0.0f, m_pulse - delta * m_decayRate);
    if (data && grid && grid->bpm() > 0) {
        follow(*grid);
        return;
    }

    const bool skip = std::exchange(m_skipBlock, !m_skipBlock);
    if (skip || !data || !prepareDetector())
        return;

    const bool beat = detectBeat(*data);
    acceptTempo();
    announceBeat();
    if (beat)
        startPulse();
}

/// Made for the first sound: where the beats are known, it is never asked.
bool zqTempoTracker::prepareDetector()
{
    if (!m_detector)
        m_detector = TempoDetector::create(BlockFrames, m_hopSize, AudioBlock::SampleRate);
    return bool(m_detector);
}

void zqTempoTracker::follow(const zqBeatGrid& grid)
{
    m_bpm = grid.bpm();
    m_confidence = 1;
    if (!grid.isBeat())
        return;
    startPulse();
    emit beatDetected();
}

bool zqTempoTracker::detectBeat(const zqSoundData& data)
{
    const float* left = data.GetWaveformBufferL();
    const float* right = data.GetWaveformBufferR();
    for (int i = 0; i < BlockFrames; ++i)
        m_input[i] = (left[i] + right[i]) * 0.5f;

    bool isBeat = false;
    for (int start = 0; start < BlockFrames; start += m_hopSize)
        isBeat |= m_detector->process(m_input.data() + start);
    return isBeat;
}

void zqTempoTracker::acceptTempo()
{
    const float confidence = m_detector->confidence();
    const float bpm = m_detector->bpm();
    const auto isUsable = [](float value) {
        return std::isfinite(value) && std::abs(value) >= Noticeable;
    };
    if (!isUsable(confidence) || !isUsable(bpm))
        return;
    m_confidence = confidence;
    m_bpm = 60 / (60 / bpm + MissingSteps * m_hopSize / AudioBlock::SampleRate);
}

void zqTempoTracker::announceBeat()
{
    const float beatMs = m_detector->lastBeat();
    if (std::abs(beatMs - m_lastBeatMs) < Noticeable)
        return;
    m_lastBeatMs = beatMs;
    emit beatDetected();
}

void zqTempoTracker::startPulse()
{
    if ((!m_retrigger && m_pulse > 0) || m_confidence < 0)
        return;
    m_pulse = 1;
    m_decayRate = std::max(0.0f, m_bpm / 60);
}
