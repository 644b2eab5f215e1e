#include "zqStereoWave.h"

#include "AudioBlock.h"
#include "zqClamp.h"
#include "zqMaths.h"
#include "zqSoundData.h"

#include <algorithm>
#include <cmath>

static constexpr int MostFramesLate = 6;
static constexpr float SmallestWave = 0.006f; ///< a smaller one is but a bright spot
static constexpr float KnotSize = 0.036f;
static constexpr float KnotTurnsPerSecond = 0.08f;
static constexpr float CalmPerSample = 1.0f / AudioBlock::HopFrames / 30; ///< half a second

void zqStereoWave::add(const zqSoundData& sound, bool isSilent)
{
    m_framesWithoutSound = 0;
    const auto sampleAt = [&sound](unsigned i) {
        return zqVec2(sound.GetWaveformL(i), sound.GetWaveformR(i));
    };
    float size = 0;
    for (unsigned i = 0; i < AudioBlock::HopFrames; ++i)
        size = std::max(size, sampleAt(i).magnitude());
    // The end of a song is known to be silence only after a second.
    append(sampleAt, isSilent || size < SmallestWave);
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
    for (unsigned i = 0; i < AudioBlock::HopFrames && m_size < int(m_points.size()); ++i) {
        const zqVec2 sample = sampleAt(i);
        m_calm = clamp01(m_calm + (isSilent ? CalmPerSample : -CalmPerSample));
        const zqVec2 wave = (m_last + sample) * 0.5f;
        m_points[size_t(m_size++)] = wave * (1 - m_calm) + nextOfKnot() * m_calm;
        m_last = sample;
    }
    m_knotTurn += KnotTurnsPerSecond * AudioBlock::Seconds;
    m_knotTurn -= std::floor(m_knotTurn);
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
