#include "zqStereoWave.h"

#include "zqSoundData.h"

void zqStereoWave::add(const zqSoundData& sound)
{
    for (unsigned i = 0; i < AudioBlock::HopFrames && m_size < int(m_points.size()); ++i) {
        const zqVec2 sample{sound.GetWaveformL(i), sound.GetWaveformR(i)};
        m_points[size_t(m_size++)] = (m_last + sample) * 0.5f;
        m_last = sample;
    }
}
