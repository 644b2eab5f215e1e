#include "FilterColorVolt.h"

#include "zqClamp.h"
#include "zqColorUtil.h"

#include <algorithm>

/// One for each sector of the hue circle, from no current to a full one.
static constexpr zqColorMap Currents[] = {
    {0, 0xC80050, 0xFF8000},
    {0, 0xC88200, 0x80FF00},
    {0, 0x64C800, 0x00FF80},
    {0, 0x00C8A0, 0x0080FF},
    {0, 0x0050C8, 0x8000FF},
    {0, 0x8C00C8, 0xFF0080},
};
static constexpr float Weakest = 0.01f; ///< value and saturation of a point that carries a current
static constexpr float Violet = 0.8333f;

FilterColorVolt::FilterColorVolt(bool b)
    : m_isMeter(b)
{
}

void FilterColorVolt::advance(float, const zqMusic& music, bool)
{
    m_voltage = music.reactor1.output;
}

void FilterColorVolt::paint(zqVertex& point, float light)
{
    if (m_isMeter)
        setColor(point, hsv(std::min(clamp01((m_voltage + 1) * light * 0.5f), Violet), 1, light));
    else
        setColor(point, current(point, light));
}

zqRgb FilterColorVolt::current(const zqVertex& point, float light)
{
    float r = point.r(), g = point.g(), b = point.b();
    float hue, saturation, value;
    zqColorUtil::rgb2hsv(r, g, b, hue, saturation, value);
    if (value < Weakest || saturation < Weakest)
        return {r, g, b};
    return Currents[std::min(int(hue * 6), 5)].at(light);
}
