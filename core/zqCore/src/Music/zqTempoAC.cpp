#include "zqTempoAC.h"

#include "AudioBlock.h"
#include "zqBeatGrid.h"
#include "zqClamp.h"
#include "zqSpectrogram.h"

#include <algorithm>
#include <array>
#include <cmath>

static constexpr float TempoRange = 1.5f; ///< periods searched on either side of the preferred one, as a factor
static constexpr int ShortestTempoLag = 4;
static constexpr int LongestLag = 356;

zqTempoAC::zqTempoAC(float preferredBpm, float smoothingTime, float energyTilt)
    : m_preferredBpm(preferredBpm)
    , m_decay(std::exp2(-AudioBlock::Seconds / smoothingTime))
    , m_energyTilt(energyTilt)
    , m_smoothed(zqSpectrogram::Frames)
{
    clear();
}

void zqTempoAC::clear()
{
    bpm = bestBpm = m_preferredBpm;
    bestLag = int(1 / m_preferredBpm);
    phaseStep = m_preferredBpm * AudioBlock::Seconds / 60;
    bestPhase = phase = phasePulse = beatPulse = confidence = 0;
    std::fill(m_smoothed.begin(), m_smoothed.end(), 0.0f);
}

void zqTempoAC::update(const zqSpectrogram* spectrogram, bool enabled, float delta, const zqBeatGrid* grid)
{
    if (!enabled) {
        clear();
        return;
    }
    calcOffsetPower(spectrogram);
    findPeriod(delta);
    if (grid && grid->bpm() > 0) {
        follow(*grid);
    } else {
        bestPhase = 1 - float(calcBestP(spectrogram, bestLag)) / bestLag;
        runClock();
    }
    bpm = phaseStep / delta * 60;
}

/// Takes in how the newest frame resembles the past.
void zqTempoAC::calcOffsetPower(const zqSpectrogram* spectrogram)
{
    const float* now = spectrogram->similarity().data();
    float* smoothed = m_smoothed.data();
#pragma omp simd
    for (int lag = 1; lag < zqSpectrogram::Frames; ++lag)
        smoothed[lag] = now[lag] + m_decay * (smoothed[lag] - now[lag]);
}

/// The lag at which the music repeats itself best. A high power makes it stand out among its neighbours.
void zqTempoAC::findPeriod(float delta)
{
    const float preferred = 60 / m_preferredBpm / delta;
    float best = 0;
    float sum = 0;
    int count = 0;
    bestLag = ShortestTempoLag;
    for (int lag = ShortestTempoLag; lag <= LongestLag; ++lag) {
        if (float(lag) < preferred / TempoRange || float(lag) > preferred * TempoRange)
            continue;
        const float square = m_smoothed[lag] * m_smoothed[lag];
        const float score = square * square * m_smoothed[lag];
        sum += score;
        ++count;
        if (score > best) {
            best = score;
            bestLag = lag;
        }
    }
    confidence = best > 0 ? clamp01(3 * std::sqrt(best / (sum / count + best) - 0.5f)) : 0;
    bestBpm = 60 / (bestLag * delta);
}

/// Offset of the strongest beat within a period of `lag` blocks, counted back from the newest frame.
int zqTempoAC::calcBestP(const zqSpectrogram* spectrogram, int lag) const
{
    if (lag < 1)
        return 0;
    lag = std::min(lag, LongestLag);
    const auto weights = zqSpectrumFrame::tiltWeights(m_energyTilt);
    const int current = spectrogram->currentIndex();
    // The beat under way and the two before it. What is older than the history repeats the beat before.
    std::array<float, 3 * LongestLag + 1> energies;
    for (int age = 0; age <= 3 * lag; ++age)
        energies[age]
            = age < zqSpectrogram::Frames ? spectrogram->frame(current - age).energy(weights) : energies[age - lag];

    int bestOffset = 0;
    float best = 0;
    for (int i = 0; i < lag; ++i) {
        const float* third = &energies[2 * lag + i];
        const float score = 0.5f
            * (0.999f * energies[i] + 0.666f * energies[lag + i] + 0.333f / 3 * (third[-1] + third[0] + third[1]));
        if (score > best) {
            best = score;
            bestOffset = i;
        }
    }
    return bestOffset;
}

void zqTempoAC::follow(const zqBeatGrid& grid)
{
    const float beat = 60 / (AudioBlock::Seconds * grid.bpm());
    const int wanted = int(std::lround(std::log2(float(bestLag) / beat)));
    // Where the old and the new period both begin: anywhere else the clock would jump, and tell of a beat.
    if (grid.isBeat() && grid.beats() % (1 << std::max({0, m_octave, wanted})) == 0)
        m_octave = wanted;
    const float beats = std::exp2(float(m_octave)); // in a period; a half when it goes at double time
    bestLag = int(std::lround(beats * beat));
    phaseStep = 1 / (beats * beat);

    const float passed = (float(grid.beats() % (1 << std::max(0, m_octave))) + grid.phase()) / beats;
    const float last = bestPhase;
    phase = bestPhase = 1 - (passed - std::floor(passed));
    const bool isBeat = bestPhase > last;
    beatPulse = isBeat ? 1 : std::max(0.0f, beatPulse - phaseStep);
    phasePulse = isBeat ? bestPhase : std::max(0.0f, phasePulse - phaseStep);
}

/// A clock whose phase falls from 1 on a beat to 0 before the next. It is only ever held back, by at most its own step.
void zqTempoAC::runClock()
{
    const float step = 1.0f / bestLag;
    phase -= step;
    beatPulse = std::max(0.0f, beatPulse - phaseStep);
    phasePulse = std::max(0.0f, phasePulse - phaseStep);

    float error = bestPhase - phase;
    error -= std::round(error);
    phase = std::min(1.0f, phase + std::clamp(error, 0.0f, 2 * step));
    if (phase < 0)
        phase += 1;

    const bool isDue = bestPhase > 0.5f - 2 * step || phase > 1 - 1.5f * step;
    if (beatPulse <= 2 * step && isDue) {
        beatPulse = 1;
        phaseStep = step;
    }
    if (bestPhase >= 1 - 2 * step)
        phasePulse = bestPhase;
}
