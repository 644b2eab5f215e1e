#include "zqSpectrogram.h"

#include "zqClamp.h"

#include <algorithm>
#include <cmath>
#include <numeric>

static constexpr int FramesPerSecond = 60;

zqSpectrogram::zqSpectrogram()
    : m_ring(Frames)
    , m_similarity(Frames)
{
}

void zqSpectrogram::addFrame(const zqSpectrumFrame& frame)
{
    m_current = (m_current + 1) % Frames;
    m_ring[m_current] = frame;
}

/// Mean over the bands of three likenesses: of the energies, of the newer one where it is higher, and of their shares
/// of both together. A band that is silent in both counts as unlike.
static float likeness(const zqSpectrumFrame& newer, const zqSpectrumFrame& older)
{
    static constexpr float Tiny = 1e-30f;
    float sum = 0;
#pragma omp simd reduction(+ : sum)
    for (int i = 0; i < zqSpectrumFrame::Bands; ++i) {
        const float rise = newer.energies[i] - older.energies[i];
        const float both = newer.energies[i] + older.energies[i] + Tiny;
        const float shift = 0.5f - newer.energies[i] / both;
        const float alike = both / (std::abs(rise) + both);
        const float notHigher = both / (std::max(0.0f, rise) + both);
        const float sameShare = 1 / (shift * shift + 1);
        sum += (alike + notHigher + sameShare) * (both > Tiny ? 1.0f : 0.0f);
    }
    return sum / (3 * zqSpectrumFrame::Bands);
}

void zqSpectrogram::calculateS()
{
    const zqSpectrumFrame newest = currentFrame();
    for (int age = 1; age < Frames; ++age)
        m_similarity[age] = likeness(newest, frame(m_current - age));
}

zqSpectrumFrame zqSpectrogram::getNoisedFrame(float seconds, float factor, bool average, bool normalise) const
{
    using Bands = std::array<float, zqSpectrumFrame::Bands>;
    const int window = std::clamp(int(seconds * FramesPerSecond), 0, Frames);
    const Bands& newest = currentFrame().energies;

    Bands level = average ? Bands{} : newest;
    if (average) {
        const float scale = 2.0f / (window + 1);
        for (int age = 0; age < window; ++age) {
            const float weight = scale * (window - age) / window;
            const Bands& past = frame(m_current - age).energies;
            for (size_t i = 0; i < past.size(); ++i)
                level[i] += weight * past[i];
        }
    }

    // The quietest moment, where older ones count less.
    Bands floor = level;
    for (int age = 0; age < window; ++age) {
        const float weight = float(window - age) / window;
        const Bands& past = frame(m_current - age).energies;
        for (size_t i = 0; i < past.size(); ++i)
            floor[i] = std::min(floor[i], level[i] + weight * (past[i] - level[i]));
    }

    zqSpectrumFrame result = currentFrame();
    for (size_t i = 0; i < newest.size(); ++i) {
        const float noise = floor[i] * factor;
        if (noise > 0)
            result.energies[i] -= noise * clamp01(newest[i] / noise * 0.5f);
    }
    if (normalise) {
        const auto total = [](const Bands& bands) {
            return std::accumulate(bands.begin(), bands.end(), 0.0f);
        };
        const float left = total(result.energies);
        const float gain = left > 0 ? std::min(2.0f, total(newest) / left) : 1;
        for (float& energy : result.energies)
            energy *= gain;
    }
    return result;
}
