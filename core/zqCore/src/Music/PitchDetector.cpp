#include "PitchDetector.h"

#include "Aubio.h"
#include "AudioBlock.h"
#include "zqSoundData.h"

#include <algorithm>
#include <cmath>
#include <numeric>

static constexpr float MaxChroma = 2;

static _aubio_pitch_t* createDetector(int methodIndex, int hopSize)
{
    struct Method
    {
        const char* name;
        int bufferSize;
    };
    static constexpr Method Methods[] = {{"default", 4096}, {"mcomb", 4096}, {"yinfft", 4096}, {"yin", 1024},
        {"schmitt", 4096}, {"fcomb", 4096}, {"specacf", 4096}};
    const Method& method = Methods[std::clamp<int>(methodIndex, 0, std::size(Methods) - 1)];
    const Aubio& aubio = Aubio::instance();
    return !aubio.isUsable() ? nullptr
                             : aubio.new_aubio_pitch(method.name, method.bufferSize, hopSize, AudioBlock::SampleRate);
}

void PitchDetector::PitchDeleter::operator()(_aubio_pitch_t* pitch) const
{
    Aubio::instance().del_aubio_pitch(pitch);
}

PitchDetector::PitchDetector(int methodIndex)
    : m_detector(createDetector(methodIndex, m_input.size()))
{
}

PitchDetector::~PitchDetector() = default;

float PitchDetector::process(const zqSoundData* soundData)
{
    if (!soundData || !m_detector)
        return pitch;

    for (std::size_t i = 0; i < m_input.size(); ++i)
        m_input[i] = (soundData->GetWaveformL(i) + soundData->GetWaveformR(i)) * 8;
    const fvec_t input{static_cast<uint_t>(m_input.size()), m_input.data()};
    fvec_t result{1, &pitch};
    Aubio::instance().aubio_pitch_do(m_detector.get(), &input, &result);
    confidence = Aubio::instance().aubio_pitch_get_confidence(m_detector.get());

    followPitchClass();
    return pitch;
}

void PitchDetector::followPitchClass()
{
    const float octaves = pitch > 0 ? std::log2(pitch) : 0;
    octaveFraction = octaves - std::trunc(octaves);

    const int step = std::max(0, static_cast<int>(octaveFraction * StepsPerOctave));
    const int above = (step + 1) % StepsPerOctave;
    const int below = (step + StepsPerOctave - 1) % StepsPerOctave;

    for (float& bin : m_chroma)
        bin /= 2;
    m_chroma[step] += 1;
    m_chroma[above] += 0.5f;
    m_chroma[below] += 0.5f;
    for (float& bin : m_chroma)
        bin = std::min(bin, MaxChroma);

    const int dominant = std::max_element(m_chroma.begin(), m_chroma.end()) - m_chroma.begin();
    const bool isDominant = dominant == step || dominant == above || dominant == below;
    stability = isDominant ? m_chroma[dominant] / std::accumulate(m_chroma.begin(), m_chroma.end(), 0.0f) : 0;
}
