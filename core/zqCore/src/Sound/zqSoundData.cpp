#include "zqSoundData.h"

#include "AudioBlock.h"
#include "zqClamp.h"

#include <algorithm>
#include <cmath>

static constexpr float BinScale = 1.0f / zqSoundData::Frames;
static constexpr float BinLift = 3; ///< weight a bin number, as magnitudes fall towards the high end
static constexpr float SilenceDb = -20;

// The gain aims at -6.3 dB for the held level. It takes 25 s of quiet to let the level go and up to 20 s to follow it.
static constexpr float TargetDb = -6.3245554f;
static constexpr float HoldStep = 1.0f / 1500;
static constexpr float TrackStep = 1.0f / 1200;

// Slices of the spectrum that make up the bands, out of 20.
static constexpr int BandSlice = zqSoundData::Bins / 20;
static constexpr int BassSlices = 6;
static constexpr int MidsSlices = 9;
static constexpr int HighSlices = 5;

static_assert(zqSoundData::Frames == unsigned(AudioBlock::Frames));

zqSoundData::zqSoundData()
    : m_fft(Frames)
    , m_rawLeft(Frames)
    , m_rawRight(Frames)
    , m_waveform(Frames)
    , m_spectrum(Frames)
{
}

void zqSoundData::Update(const AudioBlock& block)
{
    m_peakLeft = m_peakRight = 0;
    for (unsigned i = 0; i < Frames; ++i) {
        const float left = block.samples[2 * i];
        const float right = block.samples[2 * i + 1];
        m_waveform.left[i] = m_rawLeft[i] = left;
        m_waveform.right[i] = m_rawRight[i] = right;
        m_peakLeft = std::max(m_peakLeft, std::abs(left));
        m_peakRight = std::max(m_peakRight, std::abs(right));
    }
    m_fft.GetScalar(m_waveform, m_spectrum);
    volumeCorrectionApply();
}

static float decibels(float power)
{
    return power > 0 ? 10 * std::log10(power) : SilenceDb;
}

void zqSoundData::volumeCorrectionApply()
{
    float squares = 0;
    for (unsigned i = 0; i < Frames; ++i)
        squares += m_waveform.left[i] * m_waveform.left[i] + m_waveform.right[i] * m_waveform.right[i];
    m_powerPre = std::sqrt(squares / (2 * Frames));

    followLevel(clamp01((decibels(m_lastPower) - SilenceDb) / -SilenceDb));
    m_lastPower = m_powerPre;

    // Never louder than full scale.
    const float blockDb = std::clamp(decibels(m_powerPre), SilenceDb, 0.0f);
    const float gainDb = std::min(TargetDb + SilenceDb * (m_trackedLevel - 1), -blockDb);
    m_gain = std::pow(10.0f, gainDb / 10);

    for (unsigned i = 0; i < Frames; ++i) {
        m_waveform.left[i] = std::clamp(m_waveform.left[i] * m_gain, -1.0f, 1.0f);
        m_waveform.right[i] = std::clamp(m_waveform.right[i] * m_gain, -1.0f, 1.0f);
        m_spectrum[i] *= m_gain;
    }
    m_peakLeft *= m_gain;
    m_peakRight *= m_gain;
    m_powerPost = m_powerPre * m_gain;
}

/// Holds the loudest level, which sinks the faster the longer it is past, and follows it: slowly up, at once down.
void zqSoundData::followLevel(float lastLevel)
{
    m_holdPhase = std::min(1.0f, m_holdPhase + HoldStep);
    m_holdLevel = std::max(0.0f, m_holdLevel + std::cos((m_holdPhase + 1) * float(M_PI) * 0.5f) * HoldStep);
    if (lastLevel >= m_holdLevel) {
        m_holdLevel = lastLevel;
        m_holdPhase = 0;
    }

    const float distance = m_holdLevel - m_trackedLevel;
    const float hurry = clamp01((distance - 0.1f) / 0.4f);
    m_trackedLevel = clamp01(m_trackedLevel + std::min((hurry * 4 + 1) * TrackStep, distance));
}

static int levelOf(float power)
{
    return int(100 * clamp01(std::sqrt(power)));
}

int zqSoundData::GetSoundLevel() const
{
    return levelOf(m_powerPost);
}

int zqSoundData::inputLevel() const
{
    return levelOf(m_powerPre);
}

float zqSoundData::eighth(float sample)
{
    return std::clamp(sample, -8.0f, 8.0f) * 0.125f;
}

float zqSoundData::sliceLevel(int first, int length) const
{
    float sum = 0;
    for (int k = first; k < first + length; ++k)
        sum += (k + 1) * m_spectrum[k];
    return clamp01(sum * BinLift * BinScale / length);
}

float zqSoundData::sliceMean(int first, int count) const
{
    float sum = 0;
    for (int i = first; i < first + count; ++i)
        sum += sliceLevel(i * BandSlice, BandSlice);
    return sum / count;
}

float zqSoundData::powerAt(int index, int count) const
{
    const int length = Bins / count;
    return sliceLevel(index * length, length);
}

float zqSoundData::GetBass() const
{
    return sliceMean(0, BassSlices);
}

float zqSoundData::GetMids() const
{
    return 2 * sliceMean(BassSlices, MidsSlices);
}

float zqSoundData::GetHigh() const
{
    return 3 * sliceMean(BassSlices + MidsSlices, HighSlices);
}

/// What the ear makes of a frequency: full from 90 to 2700 Hz, nothing above 9.7 kHz.
static float loudnessOf(float hz)
{
    if (hz < 110)
        return clamp01(1.27f * hz / 110);
    return hz > 880 ? clamp01(1.27f * (1 - (hz - 880) / 8800)) : 1;
}

float zqSoundData::weighted(int bin, bool weightByBin, bool loudness) const
{
    const float lifted = weightByBin ? m_spectrum[bin] * (bin + 1) : m_spectrum[bin];
    return loudness ? lifted * loudnessOf(bin * BinHz) : lifted;
}

/// The bin that holds a frequency; a non-number falls into the first.
static int binAt(float hz)
{
    return hz > 0 ? int(std::min(hz, zqSoundData::MaxFrequency) / zqSoundData::BinHz) : 0;
}

float zqSoundData::GetFFTInFreqRange(float fromHz, float toHz, bool weightByBin, bool loudness, bool peak) const
{
    const int first = std::max(binAt(fromHz), 1);
    const int end = std::clamp(binAt(toHz), std::min(first + 1, Bins), Bins);
    if (first >= end)
        return 0;

    float sum = 0;
    float largest = 0;
    for (int k = first; k < end; ++k) {
        const float value = weighted(k, weightByBin, loudness);
        sum += value;
        largest = std::max(largest, value);
    }
    return clamp01((peak ? largest : sum / (end - first)) * BinScale);
}

void zqSoundData::GetFullFFT(std::vector<float>& out, bool weightByBin, bool loudness) const
{
    if (out.size() != size_t(Bins))
        return;
    float largest = 0;
    for (int k = 1; k < Bins; ++k)
        largest = std::max(largest, weighted(k, weightByBin, loudness));
    if (largest < 1e-7f)
        return;
    for (int k = 1; k < Bins; ++k)
        out[k] = clamp01(weighted(k, weightByBin, loudness) / largest);
}

float zqSoundData::binMean(int first, int length) const
{
    float sum = 0;
    for (int k = first; k < first + length; ++k)
        sum += m_spectrum[k];
    return sum * BinScale / length;
}

void zqSoundData::GetSpectrum(float* out, unsigned count, float fromHz, float toHz) const
{
    const int first = binAt(fromHz);
    const int length = (binAt(toHz) - first) / std::max(int(count), 1);
    for (unsigned i = 0; i < count; ++i)
        out[i] = length > 0 ? binMean(first + int(i) * length, length) : 0;
}

float zqSoundData::GetFFTValueForBlock(unsigned block, unsigned blocks) const
{
    static constexpr int FirstBin = 10;
    static constexpr int BinCount = 183;
    const int length = BinCount / int(blocks);
    return binMean(int(block) * length + FirstBin, length);
}
