#pragma once

#include "AudioBlock.h"
#include "zqVec2.h"

#include <array>

class zqSoundData;

/// The waves of up to four sound blocks as points, the left channel on x, the right one on y. A full-scale sample lies
/// at 0.125.
///
/// Music that was written to be seen comes as it is. Other music has almost the same wave in both channels, which would
/// be a scribble along the diagonal: its lower notes swing round in loops instead. In silence a knot turns slowly.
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
    /// Both channels against each other a moment ago.
    class Loops
    {
    public:
        zqVec2 next(const zqVec2& sample);

    private:
        static constexpr int Lag = 96; ///< samples: a quarter of a wave of 115 Hz

        float m_smooth = 0;
        float m_smoother = 0;
        float m_loudest = 0;
        std::array<float, Lag> m_past{}; ///< a ring
        int m_next = 0;
    };
    template <class SampleAt> void append(SampleAt sampleAt, bool isSilent);
    zqVec2 nextOfKnot();

    std::array<zqVec2, 4 * AudioBlock::HopFrames> m_points;
    int m_size = 0;
    int m_framesWithoutSound = 0;
    zqVec2 m_last; ///< the newest sample as it came
    Loops m_loops;
    static constexpr float FullLikeness = 0.4f; ///< of the channels: other music lies above, and most music is that
    float m_likeness = FullLikeness; ///< within the last second: 1 when both are the same
    float m_calm = 1; ///< 0 with music, 1 in silence
    float m_knotPlace = 0; ///< on the knot, turns
    float m_knotTurn = 0; ///< turns
};
