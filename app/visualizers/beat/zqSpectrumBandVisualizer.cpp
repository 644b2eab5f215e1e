#include "zqSpectrumBandVisualizer.h"

#include "zqClamp.h"
#include "zqColorUtil.h"
#include "zqFollow.h"
#include "zqLineColors.h"
#include "zqMaths.h"
#include "zqSoundData.h"

#include <algorithm>
#include <cmath>

static constexpr float FirstOctave = 40; ///< Hz, where it begins
static constexpr float HighestOfEqualBands = 3520; ///< Hz
static constexpr float QuietestMusic = 0.08f; ///< fills the display as loud one does
static constexpr float LoudestFallPerSecond = 0.2f;
static constexpr float QuietestBand = 0.2f; ///< by the loudest one, fills its column as that one does
static constexpr float Contrast = 1.5f; ///< a column falls well between two beats
static constexpr float GlowPerSecond = 12; ///< by which a segment fades that is no longer lit
static constexpr float HighestSwell = 3; ///< segments
static constexpr float SwellSeconds = 0.3f; ///< in which they follow it
static constexpr float DarkestLight = 0.1f;
static constexpr float SpectrumBandHeight = 0.22f; ///< of a segment
static constexpr float RestSize = 0.4f; ///< of a segment that is off, by a lit one
static constexpr unsigned GridColor = 0x000041;
static constexpr unsigned LowestColor = 0x00FF00;
static constexpr unsigned HighestColor = 0xFF0000;

zqSpectrumBandVisualizer::zqSpectrumBandVisualizer(const Settings& settings)
    : m_settings(settings)
{
    m_fps = 60;
    m_scan.startWait = 4;
    m_scan.cornerDwell = 1;
    m_scan.isOrdered = false;
}

float zqSpectrumBandVisualizer::levelOf(int band, const zqSoundData& sound) const
{
    if (m_settings.hasOctaves) {
        const float from = std::ldexp(FirstOctave, band);
        return sound.GetFFTInFreqRange(from, 2 * from, true, false, true);
    }
    const float width = HighestOfEqualBands / float(m_settings.bands);
    return sound.GetFFTInFreqRange(float(band) * width, float(band + 1) * width, true, true, false);
}

void zqSpectrumBandVisualizer::onUpdate(zqSoundData* sound, float seconds)
{
    if (m_music.isSilent)
        return;
    std::array<float, MostBands> levels{};
    for (int band = 0; band < m_settings.bands; ++band)
        levels[band] = levelOf(band, *sound);
    const float loudest = *std::max_element(levels.begin(), levels.end());
    m_loudest = std::max({loudest, m_loudest - LoudestFallPerSecond * seconds, QuietestMusic});

    for (int band = 0; band < m_settings.bands; ++band) {
        Column& column = m_columns[band];
        column.loudest
            = std::max({levels[band], column.loudest * (1 - LoudestFallPerSecond * seconds), QuietestBand * m_loudest});
        const float level = std::pow(levels[band] / column.loudest, Contrast);
        const int top = std::min(int(level * Segments), Segments - 1);
        const int mark = std::min(int(column.peak.update(level, seconds) * Segments), Segments - 1);
        for (int i = 0; i < Segments; ++i) {
            const bool isLit = i <= top || i == mark;
            column.light[i] = isLit ? 1 : std::max(0.0f, column.light[i] - GlowPerSecond * seconds);
        }
    }
}

void zqSpectrumBandVisualizer::draw()
{
    turn(m_swell);
    if (m_music.isSilent)
        swell();
    for (int row = 0; row < Segments; ++row)
        drawRow(row);
}

/// In silence a low wave rolls through the columns.
void zqSpectrumBandVisualizer::swell()
{
    for (int band = 0; band < m_settings.bands; ++band) {
        const float place = float(band) / float(m_settings.bands);
        const float height = HighestSwell * (0.5f + 0.5f * std::sin(m_swell.value - zqMaths::TwoPi * place));
        for (int i = 0; i < Segments; ++i)
            follow(m_columns[band].light[i], clamp01(1 + height - float(i)), seconds(), SwellSeconds);
    }
}

/// One line a row: there round the segments' sides and tops, and back along their feet.
void zqSpectrumBandVisualizer::drawRow(int row)
{
    const int bands = m_settings.bands;
    const float width = 2 / (float(bands - 1) * m_settings.gap + float(bands));
    const float y = (2 * float(row) + 1) / Segments - 1;
    const unsigned lit = blended(LowestColor, HighestColor, zqMaths::normLog(float(row) / (Segments - 1), 3));

    std::array<Vertex, 6 * MostBands> outline;
    int count = 0;
    for (int i = 0; i < 2 * bands; ++i) {
        const bool isWayBack = i >= bands;
        const int band = isWayBack ? 2 * bands - 1 - i : i;
        const float light = m_columns[band].light[row];
        if (light < DarkestLight && !m_settings.showsGrid)
            continue;
        const unsigned color = zqColorUtil::mix(m_settings.showsGrid ? GridColor : 0, lit, light);
        const float size = zqColorUtil::lerpF(RestSize, 1, light) / 2;
        const zqVec3 middle(float(band) * width * (1 + m_settings.gap) - 1 + width / 2, y, 0);
        const zqVec3 across(width * size, 0, 0);
        const zqVec3 up(0, SpectrumBandHeight * size, 0);
        if (isWayBack) {
            outline[count++] = {middle + across - up, 0};
            outline[count++] = {middle - across - up, color};
        } else {
            outline[count++] = {middle - across - up, 0};
            outline[count++] = {middle - across + up, color};
            outline[count++] = {middle + across + up, color};
            outline[count++] = {middle + across - up, color};
        }
    }
    if (count > 0)
        drawLine(count - 1, [&](float way) { return outline[std::lround(way * float(count - 1))]; });
}
