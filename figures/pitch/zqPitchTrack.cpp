#include "zqPitchTrack.h"

#include "AudioBlock.h"
#include "zqClamp.h"
#include "zqSoundData.h"

#include <algorithm>
#include <cmath>

static constexpr int WindowLength = 4096;
static constexpr int Windows = 6;
static constexpr float SurePitch = 0.33f; ///< confidence ratio from which on a pitch counts
static constexpr int Semitones = 12;

// Per second.
static constexpr float OffsetSpeed = 2;
static constexpr float PresenceSpeed = 4;
static constexpr float NeedleSpeed = 1.5f;

zqPitchTrack::zqPitchTrack()
    : m_history(WindowLength * Windows)
{
}

void zqPitchTrack::update(const zqSoundData* soundData, float dt)
{
    listen(*soundData);
    follow(nameNote(), dt);
}

void zqPitchTrack::listen(const zqSoundData& soundData)
{
    constexpr int NewSamples = AudioBlock::HopFrames;
    std::copy(m_history.begin() + NewSamples, m_history.end(), m_history.begin());
    double* newest = m_history.data() + m_history.size() - NewSamples;
    for (unsigned i = 0; i < NewSamples; ++i)
        newest[i] = soundData.GetWaveformL(i) + soundData.GetWaveformR(i);

    // The older windows only show whether the newest one can be trusted.
    dywapitch_inittracking(&m_detector);
    for (int window = 0; window < Windows; ++window)
        pitch = float(dywapitch_computepitch(&m_detector, m_history.data(), window * WindowLength, WindowLength));
    confidenceRatio = float(m_detector.confidence) / Windows;
}

float zqPitchTrack::nameNote()
{
    if (confidenceRatio < SurePitch || pitch <= 0) {
        offset = 0;
        return 0;
    }
    const float octaves = std::log2(pitch / float(referencePitch));
    const float semitone = Semitones * (octaves - std::floor(octaves));
    const float nearest = std::round(semitone);
    note = int(nearest) % Semitones;
    offset = std::clamp(semitone - nearest, -0.5f, 0.5f);
    return clamp01((confidenceRatio - SurePitch) * 2 + SurePitch);
}

static float approach(float value, float target, float maxStep)
{
    return std::clamp(target, value - maxStep, value + maxStep);
}

void zqPitchTrack::follow(float weight, float dt)
{
    smoothOffset = approach(smoothOffset, offset, OffsetSpeed * weight * dt);
    presence = approach(presence, weight, PresenceSpeed * dt);
    const float shown = weight > 0 ? (m_lastSmoothOffset + smoothOffset) / 2 : -0.5f;
    m_lastSmoothOffset = smoothOffset;
    needle = approach(needle, std::clamp(shown, -0.5f, 0.5f), NeedleSpeed * dt);
}
