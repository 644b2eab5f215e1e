#pragma once

#include <array>
#include <memory>

struct _aubio_onset_t;
class zqSoundData;

/// A pulse at the start of each note.
class OnsetDetector
{
public:
    /// Method: a name of the onset library such as "hfc"; an unknown one gives no onsets. Minimum time between onsets
    /// and fall of the pulse from 1 to 0 in seconds.
    OnsetDetector(const char* method, float minInterval, float decay, float threshold);
    ~OnsetDetector();

    /// One sound block, dt seconds after the last; returns `output`.
    float process(const zqSoundData* soundData, float dt);

    float output = 0; ///< 0 to 1

private:
    struct OnsetDeleter
    {
        void operator()(_aubio_onset_t* onset) const;
    };

    float m_decay;
    std::unique_ptr<_aubio_onset_t, OnsetDeleter> m_detector; ///< null when the library can't make one
    std::array<float, 1470> m_input{};
};
