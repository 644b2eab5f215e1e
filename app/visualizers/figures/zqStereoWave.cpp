#include "zqStereoWave.h"

#include "AudioBlock.h"
#include "zqClamp.h"
#include "zqMaths.h"
#include "zqSoundData.h"

#include <algorithm>
#include <cmath>
#include <utility>

static constexpr int MostFramesLate = 6;
static constexpr float LikenessSeconds = 1.5f; ///< that a comparison looks back
static constexpr float LeastLikeness = 0.3f; ///< of the channels: music to be seen stays below

static constexpr float Smoothing = 0.035f; ///< a sample, twice: notes above 250 Hz only ripple the loops
static constexpr float LoopSize = 0.055f;
static constexpr float Roundness = 0.15f; ///< small loops grow, the less the larger it is
static constexpr float QuietestLoops = 0.004f; ///< fill the picture as loud ones do
static constexpr float LoudestFall = 0.00006f; ///< a sample, as a share

static constexpr float KnotSize = 0.036f;
static constexpr float KnotTurnsPerSecond = 0.08f;
static constexpr float CalmPerSample = 1.0f / AudioBlock::HopFrames / 30; ///< half a second

void zqStereoWave::add(const zqSoundData& sound, bool isSilent)
{
    m_framesWithoutSound = 0;
    append([&](unsigned i) { return zqVec2(sound.GetWaveformL(i), sound.GetWaveformR(i)); }, isSilent);
}

void zqStereoWave::waitForSound()
{
    if (++m_framesWithoutSound <= MostFramesLate)
        return;
    clear();
    append([](unsigned) { return zqVec2(); }, true);
}

template <class SampleAt> void zqStereoWave::append(SampleAt sampleAt, bool isSilent)
{
    const float openness = clamp01((m_likeness - LeastLikeness) / (FullLikeness - LeastLikeness));
    float likeness = 0;
    float power = 0;
    for (unsigned i = 0; i < AudioBlock::HopFrames && m_size < int(m_points.size()); ++i) {
        const zqVec2 sample = sampleAt(i);
        likeness += 2 * sample.x * sample.y;
        power += sample.x * sample.x + sample.y * sample.y;
        m_calm = clamp01(m_calm + (isSilent ? CalmPerSample : -CalmPerSample));

        const zqVec2 wave = (m_last + sample) * 0.5f;
        const zqVec2 heard = wave * (1 - openness) + m_loops.next(sample) * openness;
        m_points[size_t(m_size++)] = heard * (1 - m_calm) + nextOfKnot() * m_calm;
        m_last = sample;
    }
    if (power > 0)
        m_likeness += (likeness / power - m_likeness) * AudioBlock::Seconds / LikenessSeconds;
    m_knotTurn += KnotTurnsPerSecond * AudioBlock::Seconds;
    m_knotTurn -= std::floor(m_knotTurn);
}

zqVec2 zqStereoWave::Loops::next(const zqVec2& sample)
{
    m_smooth += Smoothing * ((sample.x + sample.y) / 2 - m_smooth);
    m_smoother += Smoothing * (m_smooth - m_smoother);
    m_loudest = std::max({std::fabs(m_smoother), m_loudest * (1 - LoudestFall), QuietestLoops});
    const float now = m_smoother / m_loudest;
    const float before = std::exchange(m_past[size_t(m_next)], now);
    m_next = (m_next + 1) % Lag;
    const zqVec2 loop(now, before);
    return loop * (LoopSize * (1 + Roundness) / (Roundness + loop.magnitude()));
}

/// Once round it in a block.
zqVec2 zqStereoWave::nextOfKnot()
{
    constexpr float Way = 1.0f / AudioBlock::HopFrames;
    m_knotPlace += Way;
    m_knotPlace -= std::floor(m_knotPlace);
    const float angle = zqMaths::TwoPi * m_knotPlace;
    return zqVec2(std::sin(2 * angle), std::sin(3 * angle + zqMaths::TwoPi * m_knotTurn)) * KnotSize;
}
