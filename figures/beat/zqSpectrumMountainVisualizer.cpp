#include "zqSpectrumMountainVisualizer.h"

#include "SceneCamera.h"
#include "zq3dBezierCurve.h"
#include "zqMaths.h"
#include "zqMusic.h"
#include "zqRandomGenerator.h"
#include "zqTurn.h"
#include "zqVantrelSpectrum.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float HighestLowNote = 1020; ///< Hz
constexpr float LowestHighNote = 1050;
constexpr float HighestHighNote = 20000;
constexpr float HalfWidth = 0.9f; ///< of the ranges
constexpr float HalfDepth = 0.5f;
constexpr float RidgeShift = 0.0073f; ///< to the side, from ridge to ridge
constexpr float SpectrumMountainHeight = 0.3f; ///< half that of the highest peak
constexpr float HueOfHeight = 30; ///< degrees from the foot to the peaks
constexpr int PiecesPerPeak = 10;

} // namespace

zqSpectrumMountainVisualizer::zqSpectrumMountainVisualizer()
    : m_look(this, {{&Look::hue, Hues}})
{
    m_is3d = true;
    m_scan.isOrdered = false;
    m_fps = 60;
    m_stepsPerSecond = 60;
    m_high.binsPerPeak = 12;
    for (Range* range : {&m_low, &m_high})
        range->heights.fill({});
    setTriggers({{0, Notes}, {0, TurnZ}, {0, TurnAcross}, {0, Hues}});
    setSteps({{1, 0.8f}, {1, 4}, {2, 1}, {1, 4}});
}

void zqSpectrumMountainVisualizer::onUpdate(zqSoundData* sound, float seconds)
{
    zqVantrelVisualizer::onUpdate(sound, seconds);
    hear(m_low, seconds);
    hear(m_high, seconds);
    m_loudness.update(m_music.level, seconds);
}

void zqSpectrumMountainVisualizer::hear(Range& range, float seconds) const
{
    const std::vector<float>& spectrum = m_music.spectrum->fft;
    const int bins = Peaks * range.binsPerPeak;
    const int first = std::clamp(range.bin - bins / 2, 0, int(spectrum.size()) - bins);
    Heights heights;
    for (int i = 0; i < Peaks; ++i) {
        const auto from = spectrum.begin() + first + i * range.binsPerPeak;
        const float level = *std::max_element(from, from + range.binsPerPeak);
        heights[i] = range.levels[i].update(isSilent() ? 0 : level, seconds);
    }
    range.heights.push(heights);
}

/// Before the first music hills wander there.
float zqSpectrumMountainVisualizer::heightAt(const Range& range, int ridge, int peak) const
{
    const float hill = 0.35f + 0.3f * std::sin(m_wind.value + 1.4f * float(peak) + float(ridge));
    return zqColorUtil::lerpF(range.heights[ridge * RidgeAge][peak], hill, idle());
}

void zqSpectrumMountainVisualizer::setupNextStepForAnimAndFamily(int, int family, int step)
{
    const auto start = [this](zqAnimatedAngle& angle, float turns) {
        angle = {angle.value, speedForTurns(turns, 16), -angle.direction};
    };
    if (family == Notes) {
        const zqVantrelSpectrum& spectrum = *m_music.spectrum;
        m_low.bin = spectrum.getMaxBinForHzInterval(0, HighestLowNote);
        m_high.bin = spectrum.getMaxBinForHzInterval(LowestHighNote, HighestHighNote);
    } else if (family == TurnZ) {
        start(m_turnZ, 1);
    } else if (family == TurnAcross) {
        start(step == 0 ? m_turnX : m_turnY, step == 0 ? 2 : 1);
        (step == 0 ? m_turnY : m_turnX).speed = 0;
    } else {
        m_look.target().hue = float(zqRandomGenerator::instance()->generate(0, 359));
    }
}

void zqSpectrumMountainVisualizer::draw()
{
    const SceneCamera camera(m_renderer, 1.55f);
    for (zqAnimatedAngle* angle : {&m_wind, &m_turnX, &m_turnY, &m_turnZ})
        turn(*angle);
    for (int ridge = 0; ridge < Ridges; ++ridge)
        drawRidge(m_low, ridge, -1);
    for (int ridge = 0; ridge < Ridges; ++ridge)
        drawRidge(m_high, ridge, 1);
}

void zqSpectrumMountainVisualizer::drawRidge(const Range& range, int ridge, float up)
{
    const float loudness = m_loudness.value();
    const float foot = 0.05f + 0.15f * (zqMaths::normExp(loudness, 1) + zqMaths::normLog(loudness, 3));
    const float z = HalfDepth * float(1 - ridge);
    const float hue = m_look.shown().hue + (up > 0 ? 180 : 0);
    const unsigned low = zqColorUtil::colorHSV(std::fmod(hue, 360.0f), 1, 1);
    const unsigned high = zqColorUtil::colorHSV(std::fmod(hue + HueOfHeight, 360.0f), 1, 1);
    const zqTurn pose = zqTurn().turnedX(m_turnX.value).turnedZ(m_turnZ.value).turnedY(m_turnY.value);

    constexpr int Slopes = Peaks - 1;
    std::array<zqVec3, Peaks> peaks;
    for (int i = 0; i < Peaks; ++i)
        peaks[i] = {(2 * float(i) / Slopes - 1) * HalfWidth + float(ridge) * RidgeShift,
            up * SpectrumMountainHeight * (foot + 2 * heightAt(range, ridge, i)), z};
    drawLine(Slopes * PiecesPerPeak, [&](float way) {
        const float place = way * Slopes;
        const int slope = std::min(int(place), Slopes - 1);
        const zqVec3 from = peaks[slope];
        const zqVec3 to = peaks[slope + 1];
        const zqVec3 level((to.x - from.x) * 0.48f, 0, 0); // peaks are round
        const zqVec3 point = zq3dBezierCurve{from, to, from + level, to - level}.getPoint(place - float(slope));
        return Vertex{pose(point), zqColorUtil::mix(low, high, 2.5f * std::fabs(point.y))};
    });
}
