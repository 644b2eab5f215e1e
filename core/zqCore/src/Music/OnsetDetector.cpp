#include "OnsetDetector.h"

#include "Aubio.h"
#include "AudioBlock.h"
#include "zqSoundData.h"

#include <algorithm>

void OnsetDetector::OnsetDeleter::operator()(_aubio_onset_t* onset) const
{
    Aubio::instance().del_aubio_onset(onset);
}

OnsetDetector::OnsetDetector(const char* method, float minInterval, float decay, float threshold)
    : m_decay(decay)
{
    if (Aubio::instance().isUsable())
        m_detector.reset(
            Aubio::instance().new_aubio_onset(method, m_input.size(), m_input.size(), AudioBlock::SampleRate));
    if (!m_detector)
        return;
    Aubio::instance().aubio_onset_set_minioi_s(m_detector.get(), minInterval);
    Aubio::instance().aubio_onset_set_threshold(m_detector.get(), threshold);
}

OnsetDetector::~OnsetDetector() = default;

float OnsetDetector::process(const zqSoundData* soundData, float dt)
{
    output = dt < m_decay ? std::max(0.0f, output - dt / m_decay) : 0;
    if (!soundData || !m_detector)
        return output;

    for (std::size_t i = 0; i < m_input.size(); ++i)
        m_input[i] = (soundData->GetWaveformL(i) + soundData->GetWaveformR(i)) * 8;
    const fvec_t input{static_cast<uint_t>(m_input.size()), m_input.data()};
    float onset = 0;
    fvec_t result{1, &onset};
    Aubio::instance().aubio_onset_do(m_detector.get(), &input, &result);

    output = std::min(1.0f, std::max(output, onset / 2));
    return output;
}
