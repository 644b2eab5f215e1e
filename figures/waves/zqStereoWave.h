#pragma once

#include "AudioBlock.h"
#include "zqVec2.h"

#include <array>

class zqSoundData;

/// The waves of up to four sound blocks as points, the left channel on x, the right one on y. A full-scale sample lies
/// at 0.125. In silence a knot turns slowly.
class zqStereoWave
{
public:
    /// Appends the new half of a block as far as there is room, each sample smoothed with the one before it.
    void add(const zqSoundData& sound, bool isSilent);
    /// Once a frame: where no sound comes at all, the wave is silence. Late sound is waited for.
    void waitForSound();
    void clear() { m_size = 0; }

    const zqVec2* begin() const { return m_points.data(); }
    const zqVec2* end() const { return begin() + m_size; }
    int size() const { return m_size; }

private:
    template <class SampleAt> void append(SampleAt sampleAt, bool isSilent);
    zqVec2 nextOfKnot();

    std::array<zqVec2, 4 * AudioBlock::HopFrames> m_points;
    int m_size = 0;
    int m_framesWithoutSound = 0;
    zqVec2 m_last; ///< the newest sample as it came
    float m_calm = 1; ///< 0 with music, 1 in silence
    float m_knotPlace = 0; ///< on the knot, turns
    float m_knotTurn = 0; ///< turns
};
