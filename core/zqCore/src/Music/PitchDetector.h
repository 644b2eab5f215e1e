#pragma once

#include <array>
#include <memory>

struct _aubio_pitch_t;
class zqSoundData;

/// The pitch of a sound block, its place within the octave, and how steadily the same note sounds.
class PitchDetector
{
public:
    /// Method 0 to 6: default, mcomb, yinfft, yin, schmitt, fcomb, specacf.
    explicit PitchDetector(int methodIndex);
    ~PitchDetector();

    /// One sound block; returns `pitch`.
    float process(const zqSoundData* soundData);

    float pitch = 0; ///< Hz, 0 when none is heard
    float confidence = 0;
    float octaveFraction = 0; ///< 0 to 1, the same for the same note of every octave
    float stability = 0; ///< 0 to 1

private:
    static constexpr int StepsPerOctave = 24;

    void followPitchClass();

    struct PitchDeleter
    {
        void operator()(_aubio_pitch_t* pitch) const;
    };

    std::unique_ptr<_aubio_pitch_t, PitchDeleter> m_detector; ///< null when the library can't make one
    std::array<float, 735> m_input{};
    std::array<float, StepsPerOctave> m_chroma{}; ///< how often each step sounded lately
};
