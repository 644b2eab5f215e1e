#include "FilterColorFreq.h"

#include "zqClamp.h"
#include "zqMaths.h"

#include <algorithm>
#include <cmath>

static constexpr float FallingPerSecond = 2.5f;
static constexpr float Radius = 1.25f; ///< of the outermost ring

/// A colour without most of its grey, at a given brightness.
static zqRgb vivid(const zqRgb& color, float brightness)
{
    const float grey = 0.85f * std::min({color.r, color.g, color.b});
    const zqRgb pure(color.r - grey, color.g - grey, color.b - grey);
    const float strongest = pure.strongest();
    return strongest > 0 ? pure * (brightness / strongest) : pure;
}

QString FilterColorFreq::name() const
{
    return m_kind == 0 ? tr("Color Freq A") : m_kind == 1 ? tr("Color Freq B") : tr("Color Freq C");
}

void FilterColorFreq::advance(float seconds, const zqMusic& music, bool)
{
    const float fall = FallingPerSecond * seconds;
    for (size_t i = 0; i < m_levels.size(); ++i)
        m_levels[i] = std::max(music.octaves[i], m_levels[i] - fall);
    const float lamps[] = {music.reactor2.output, music.reactor3.output, music.reactor1.output};
    for (size_t i = 0; i < m_lamps.size(); ++i)
        m_lamps[i] = std::max(lamps[i], m_lamps[i] - fall);
}

void FilterColorFreq::paint(zqVertex& point, float light)
{
    const float x = point.x();
    const float y = point.y();
    const zqRgb color = m_kind == 0 ? ring(x, y) : m_kind == 1 ? bar(x, y) : lamps(x, y);
    // Half of each, as a palette alone may hold a single hue.
    setColor(point, vivid(mix(color, throughPalette(color), 0.5f), color.strongest()) * light);
}

zqRgb FilterColorFreq::ring(float x, float y) const
{
    const int octave = std::min(int(clamp01(zqMaths::hypothenuse(x, y) / Radius) * Octaves), Octaves - 1);
    const float level = m_levels[octave];
    return hsv(float(octave) / Octaves, 1, 0.75f + 0.25f * level);
}

zqRgb FilterColorFreq::bar(float x, float y) const
{
    const float place = clamp01(std::fabs(x)) * Octaves;
    const float top = 0.15f + 0.85f * m_levels[std::min(int(place), Octaves - 1)];
    const float height = std::fabs(y) / top;
    if (height > 1)
        return {0, 0, 1}; // above the bar
    return mix({0, 1, 0}, {1, 0, 0}, height * height);
}

zqRgb FilterColorFreq::lamps(float x, float y) const
{
    // Bass from below, the others from above left and right.
    const float distances[] = {1 + y, zqMaths::hypothenuse(x + 1, y - 1), zqMaths::hypothenuse(x - 1, y - 1)};
    float lit[3];
    for (int i = 0; i < 3; ++i)
        lit[i] = (0.3f + m_lamps[i]) / (0.2f + distances[i] * distances[i]);
    const zqRgb sum{lit[0], lit[1], lit[2]};
    return sum * (1 / sum.strongest());
}
