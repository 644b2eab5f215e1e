#include "zqPitchTracker.h"

#include "zqSoundData.h"

#include <algorithm>
#include <cmath>

static constexpr float BandDecay = 0.101f;

/// Mean magnitude of a band's harmonics, the higher ones counting more. The band is given in bins.
static float harmonicLevel(const zqSoundData* data, float low, float high)
{
    float sum = 0;
    float weights = 0;
    for (int harmonic = 2; harmonic * high < zqSoundData::Bins; ++harmonic) {
        const int first = int(harmonic * low);
        const int last = int(harmonic * high);
        float range = 0;
        for (int bin = first; bin <= last; ++bin)
            range += data->binValue(bin);
        const float centre = harmonic * (low + high) / 2;
        sum += centre * range / (last - first + 1);
        weights += centre;
    }
    return sum / weights;
}

void zqPitchTracker::update(const zqSoundData* data, float gain, bool resetPhase, float phaseSpeed)
{
    for (int i = 0; i < Bands; ++i) {
        m_bands[i].decayBase = BandDecay;
        m_bands[i].add(gain * harmonicLevel(data, std::exp2(1 + (i + 0.5f) / 20), std::exp2(1 + (i + 1.5f) / 20)));
    }
    findLeader();
    glide(resetPhase, phaseSpeed);
}

void zqPitchTracker::findLeader()
{
    float sum = 0;
    for (int i = 0; i < Bands; ++i) {
        shares[i] = m_bands[(i + Bands - 1) % Bands].mean + m_bands[i].mean + m_bands[(i + 1) % Bands].mean;
        sum += shares[i];
    }
    for (float& share : shares)
        share = sum > 0 ? share / sum : 0;

    const auto leader = std::max_element(shares.begin(), shares.end());
    pitchClass = float(leader - shares.begin()) / Bands;
    confidence = Bands * *leader;
}

/// Follows the leading band along the shorter way round the circle, ever faster, and then starts anew.
void zqPitchTracker::glide(bool start, float speed)
{
    if (m_phaseTime <= 0 && start)
        m_phaseTime = m_phaseSpeed = speed;
    if (m_phaseTime <= 0)
        return;

    m_phaseTime += m_phaseSpeed;
    if (m_phaseTime >= 1) {
        phase = pitchClass;
        m_phaseTime = 0;
        return;
    }
    float distance = pitchClass - phase;
    distance -= std::round(distance);
    phase += 2 * m_phaseTime * m_phaseSpeed * distance;
    phase -= std::floor(phase);
}
