#include "zqSpectrumBandVisualizer.h"

#include "zqClamp.h"
#include "zqColorUtil.h"
#include "zqFollow.h"
#include "zqMaths.h"
#include "zqMusic.h"
#include "zqSoundData.h"

#include <algorithm>
#include <cmath>

static constexpr float FirstOctave = 40; ///< Hz, where it begins
static constexpr float HighestOfEqualBands = 3520; ///< Hz
static constexpr float GainOfEqualBands = 3; ///< their means are low, and would hardly leave the ground
static constexpr float Noise = 0.125f; ///< stays down there
static constexpr float HighestSwell = 3; ///< segments
static constexpr float SwellSeconds = 0.3f; ///< in which they follow it
static constexpr float DarkestLight = 0.1f;
static constexpr float HighestRow = 0.99f;
static constexpr unsigned GridColor = 0x000041;
static constexpr unsigned LowestColor = 0x00FF00;
static constexpr unsigned HighestColor = 0xFF0000;

zqSpectrumBandVisualizer::zqSpectrumBandVisualizer(const Settings& settings)
    : m_settings(settings)
{
    m_fps = settings.showsGrid ? 45 : 60; // the beam needs its time for so many segments, or all are dim
    m_scan.startWait = 4;
    m_scan.cornerDwell = 1;
    m_scan.isOrdered = false;
}

float zqSpectrumBandVisualizer::levelOf(int band, const zqSoundData& sound) const
{
    if (m_settings.hasOctaves) {
        const float from = std::ldexp(FirstOctave, band);
        return liftedLevel(sound.GetFFTInFreqRange(from, 2 * from, true, false, true), 0.7072136f, Segments);
    }
    const float width = HighestOfEqualBands / float(m_settings.bands);
    const float mean = sound.GetFFTInFreqRange(float(band) * width, float(band + 1) * width, true, true, false);
    return std::pow(clamp01((GainOfEqualBands * mean - Noise) / (1 - Noise)), 0.4f);
}

void zqSpectrumBandVisualizer::onUpdate(zqSoundData* sound, float seconds)
{
    if (!m_music.hasHeardMusic)
        return;
    for (int band = 0; band < m_settings.bands; ++band) {
        Column& column = m_columns[band];
        const float level = m_music.isSilent ? 0 : levelOf(band, *sound);
        const int top = std::min(int(level * Segments), Segments - 1);
        const int mark = std::min(int(column.peak.update(level, seconds) * Segments), Segments - 1);
        for (int i = 0; i < Segments; ++i) {
            const bool isLit = i <= top || i == mark;
            column.light[i] = isLit || column.wasLit[i] ? 1 : 0;
            column.wasLit[i] = isLit;
        }
    }
}

void zqSpectrumBandVisualizer::draw()
{
    turn(m_swell);
    if (!m_music.hasHeardMusic)
        swell();
    for (int row = 0; row < Segments; ++row)
        drawRow(row);
}

/// Until the first music a low wave rolls through the columns.
void zqSpectrumBandVisualizer::swell()
{
    for (int band = 0; band < m_settings.bands; ++band) {
        const float place = float(band) / float(m_settings.bands);
        const float height = HighestSwell * (0.5f + 0.5f * std::sin(m_swell.value - zqMaths::TwoPi * place));
        for (int i = 0; i < Segments; ++i)
            follow(m_columns[band].light[i], clamp01(1 + height - float(i)), seconds(), SwellSeconds);
    }
}

/// One line a row, with dark gaps between the segments; every other one runs back.
void zqSpectrumBandVisualizer::drawRow(int row)
{
    const int bands = m_settings.bands;
    const float width = 2 / (float(bands - 1) * m_settings.gap + float(bands));
    const float y = (2 * float(row) / (Segments - 1) - 1) * HighestRow;
    const unsigned lit = zqColorUtil::mix(LowestColor, HighestColor, zqMaths::normLog(float(row) / (Segments - 1), 3));

    std::array<Vertex, 2 * MostBands> dashes;
    int count = 0;
    for (int i = 0; i < bands; ++i) {
        const bool isWayBack = row % 2 == 1;
        const int band = isWayBack ? bands - 1 - i : i;
        const float light = m_columns[band].light[row];
        if (light < DarkestLight && !m_settings.showsGrid)
            continue;
        const float left = float(band) * width * (1 + m_settings.gap) - 1;
        const float right = left + width;
        dashes[count++] = {{isWayBack ? right : left, y, 0}, 0};
        dashes[count++]
            = {{isWayBack ? left : right, y, 0}, zqColorUtil::mix(m_settings.showsGrid ? GridColor : 0, lit, light)};
    }
    if (count > 0)
        drawLine(count - 1, [&](float way) { return dashes[std::lround(way * float(count - 1))]; });
}
