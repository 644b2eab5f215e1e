#pragma once

#include <vector>

class zqBeatGrid;
class zqSpectrogram;

/// A tempo near a preferred one, found by how the music repeats itself, with a beat clock locked to it.
class zqTempoAC
{
public:
    /// @param smoothingTime seconds over which the likeness is averaged
    /// @param energyTilt where the beat is looked for: 0 in the low bands, 1 in the high ones
    explicit zqTempoAC(float preferredBpm = 120, float smoothingTime = 3, float energyTilt = 0.5f);

    /// One sound block; `delta` is its time in seconds. Without sound the clock starts over. Where the beats are known,
    /// they set the clock: to one, or to the power of two that is nearest to the own choice.
    void update(const zqSpectrogram* spectrogram, bool enabled, float delta, const zqBeatGrid* grid = nullptr);
    void clear();

    int bestLag = 0; ///< the best period in blocks, 0 before the first
    float bestBpm = 0; ///< its tempo
    float bpm = 0; ///< the beat clock's tempo
    float phaseStep = 0; ///< the beat clock's step, beats a block
    float bestPhase = 0; ///< where the music stands in its beat, 1 on the beat
    float phase = 0; ///< the beat clock, 0 to 1
    float phasePulse = 0; ///< raised near a beat, then falls to 0 within it
    float beatPulse = 0; ///< 1 on a beat, then falls to 0 within it
    float confidence = 0; ///< how much the best period stands out, 0 to 1

private:
    void calcOffsetPower(const zqSpectrogram* spectrogram);
    void findPeriod(float delta);
    int calcBestP(const zqSpectrogram* spectrogram, int lag) const;
    void follow(const zqBeatGrid& grid);
    void runClock();

    float m_preferredBpm;
    float m_decay; ///< what a block leaves of the likeness before it
    float m_energyTilt;
    std::vector<float> m_smoothed; ///< likeness over time, by lag
    int m_octave = 0; ///< beats in a period where they are known, as a power of two
};
