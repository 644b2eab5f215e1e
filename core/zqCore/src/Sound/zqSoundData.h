#pragma once

#include "ZQFFT.h"

#include <vector>

struct AudioBlock;

/// One analysed sound block: waveform, spectrum and levels after an automatic gain that adapts over seconds.
/// The spectrum's bins are 30 Hz wide. Task thread only; other threads read what the music manager publishes.
class zqSoundData
{
public:
    static constexpr unsigned Frames = 1470; ///< samples a channel, and size of the transform
    static constexpr int Bins = 735; ///< useful bins
    static constexpr float BinHz = 30;
    static constexpr float MaxFrequency = 22050;

    zqSoundData();

    void Update(const AudioBlock& block);

    /// Level after the gain and before it, 0 to 100.
    int GetSoundLevel() const;
    int inputLevel() const;
    /// Root mean square of the block before and after the gain.
    float volumePowerPre() const { return m_powerPre; }
    float volumePowerPost() const { return m_powerPost; }

    /// The block's largest sample, 0 to 1.
    float GetWaveformL() const { return m_peakLeft; }
    float GetWaveformR() const { return m_peakRight; }
    /// Sample i (0 to 1469), divided by 8: a full-scale sample reads 0.125.
    float GetWaveformL(unsigned i) const { return eighth(m_waveform.left[i]); }
    float GetWaveformR(unsigned i) const { return eighth(m_waveform.right[i]); }
    /// The samples as they came, before the gain.
    const float* GetWaveformBufferL() const { return m_rawLeft.data(); }
    const float* GetWaveformBufferR() const { return m_rawRight.data(); }

    /// Band levels: 0 to 1 up to 6.5 kHz, 0 to 2 up to 16 kHz, 0 to 3 above.
    float GetBass() const;
    float GetMids() const;
    float GetHigh() const;

    /// Level (0 to 1) of one of `count` equal slices of the spectrum; higher bins weigh more.
    float powerAt(int index, int count) const;
    /// Level (0 to 1) between two frequencies: the mean, or the largest value when `peak` is set.
    /// `weightByBin` lifts high bins, `loudness` fades out what the ear hardly hears.
    float GetFFTInFreqRange(float fromHz, float toHz, bool weightByBin, bool loudness, bool peak) const;
    /// Fills 735 values with the spectrum, its largest value 1. Entry 0 stays as it is, and so does everything
    /// in a silent block or when `out` has another size.
    void GetFullFFT(std::vector<float>& out, bool weightByBin, bool loudness) const;
    /// Magnitude of bin k (0 to 735); a full-scale sine gives 0.5 before the gain.
    float binValue(int k) const { return m_spectrum[k] * (1.0f / Frames); }
    /// Means of `count` equal bands between two frequencies; no more bands than bins.
    void GetSpectrum(float* out, unsigned count, float fromHz, float toHz) const;
    /// Mean of one of `blocks` (1 to 183) equal groups between 300 and 5760 Hz.
    float GetFFTValueForBlock(unsigned block, unsigned blocks) const;

private:
    static float eighth(float sample);
    float sliceLevel(int first, int length) const;
    float sliceMean(int first, int count) const;
    float binMean(int first, int length) const;
    float weighted(int bin, bool weightByBin, bool loudness) const;
    void volumeCorrectionApply();
    void followLevel(float lastLevel);

    ZQFFT m_fft;
    zqBuffer<float> m_rawLeft;
    zqBuffer<float> m_rawRight;
    zqAudioBuffer<float> m_waveform;
    zqBuffer<float> m_spectrum; ///< the upper half mirrors the lower
    float m_peakLeft = 0;
    float m_peakRight = 0;

    float m_powerPre = 0.5f;
    float m_powerPost = 0.5f;
    float m_lastPower = 0.5f; ///< the previous block's power before the gain
    float m_holdLevel = 0.5f; ///< peak-held level, sinks slowly
    float m_holdPhase = 1; ///< time since the peak, 1 at 25 s
    float m_trackedLevel = 0.5f; ///< rises slowly to the held level and falls with it
    float m_gain = 0.5f;
};
