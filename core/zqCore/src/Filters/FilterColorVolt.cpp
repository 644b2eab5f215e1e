#include "FilterColorVolt.h"

#include "zqClamp.h"
#include "zqColorUtil.h"

#include <algorithm>
#include <cmath>

/// One for each sector of the hue circle, from idle to the flash.
static constexpr zqColorMap Currents[] = {
    {0x3C0014, 0xFF0032, 0xFF6400, 0xFFF0DC},
    {0x321400, 0xFF9600, 0xFFFF00, 0xFFFFF0},
    {0x003C00, 0x00FF00, 0x96FF32, 0xF0FFDC},
    {0x003C32, 0x00FFB4, 0x64FFFF, 0xF0FFFF},
    {0x00003C, 0x0032FF, 0x00B4FF, 0xE6F0FF},
    {0x280046, 0x9600FF, 0xFF50FF, 0xFFE6FF},
};
static constexpr float Weakest = 0.01f; ///< value and saturation of a point that carries a current
static constexpr float Violet = 0.8333f;

FilterColorVolt::FilterColorVolt(bool b)
    : m_isMeter(b)
    , m_crackle(14, 14, 0.7f, true, 3)
{
}

void FilterColorVolt::advance(float seconds, const zqMusic& music, bool)
{
    m_voltage = music.reactor1.output;
    if (!m_isMeter)
        m_crackle.update(seconds);
}

void FilterColorVolt::paint(zqVertex& point, float light)
{
    if (m_isMeter)
        setColor(point, hsv(std::min(clamp01((m_voltage + 1) * light * 0.5f), Violet), 1, light));
    else
        setColor(point, current(point, light));
}

zqRgb FilterColorVolt::current(const zqVertex& point, float light) const
{
    float r = point.r(), g = point.g(), b = point.b();
    float hue, saturation, value;
    zqColorUtil::rgb2hsv(r, g, b, hue, saturation, value);
    if (value < Weakest || saturation < Weakest)
        return {r, g, b};
    const float noise = m_crackle.get((point.x() + 1) / 2, (point.y() + 1) / 2);
    const float ridge = 1 - std::fabs(noise); // thin veins where the noise crosses zero
    const float charge = 0.3f + 0.7f * ridge * ridge * ridge * ridge;
    return Currents[std::min(int(hue * 6), 5)].at(light * charge);
}
