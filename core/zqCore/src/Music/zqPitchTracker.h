#pragma once

#include "zqDurationalStatEstimator.h"

#include <array>

class zqSoundData;

/// Which of six harmonic bands leads the music, and a phase that glides to it round a circle.
class zqPitchTracker
{
public:
    /// @param resetPhase start a glide at `phaseSpeed` (glides a block) unless one is under way
    void update(const zqSoundData* data, float gain, bool resetPhase, float phaseSpeed);

    static constexpr int Bands = 6;
    std::array<float, Bands> shares{};
    float pitchClass = 0; ///< the leading band, 0 to 5/6
    float confidence = 0; ///< 1 when all bands are alike, up to 2 when one has everything
    float phase = 0; ///< 0 to 1

private:
    void findLeader();
    void glide(bool start, float speed);

    std::array<zqDurationalStatEstimator, Bands> m_bands;
    float m_phaseSpeed = 0;
    float m_phaseTime = 0;
};
