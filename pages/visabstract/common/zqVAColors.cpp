#include "zqVAColors.h"

#include "zqColorUtil.h"
#include "zqVAData.h"

#include <algorithm>
#include <array>
#include <cmath>

static constexpr int Turn = 360;
static constexpr float HueSliderTurn = 1530;

static unsigned pureColor(int degrees)
{
    static const auto wheel = [] {
        std::array<unsigned, Turn> colors;
        for (int i = 0; i < Turn; ++i)
            colors[i] = zqColorUtil::colorHSV(float(i), 1, 1);
        return colors;
    }();
    const int rest = degrees % Turn;
    return wheel[rest < 0 ? rest + Turn : rest];
}

zqVAColors::zqVAColors(const zqVABaseData& data, float musicHue)
    : m_isWhite(data.hue < 0 && data.colorLink == zqVABaseData::NoColorLink)
    , m_hue(float(std::max(data.hue, 0)) * Turn / HueSliderTurn + musicHue)
    , m_hueWay(float(data.hueMod) * Turn / 100)
    , m_bandPercent(data.numberBand > 1 ? 100 / data.numberBand : 0)
    , m_bandHue(data.hueBand * Turn / 100)
{
}

unsigned zqVAColors::at(float place, float progress) const
{
    if (m_isWhite)
        return 0xFFFFFF;
    const int hue = int(std::floor(m_hue + m_hueWay * progress));
    const bool isShifted = m_bandPercent > 0 && int(place * 100) / m_bandPercent % 2 == 0;
    return pureColor(isShifted ? hue + m_bandHue : hue);
}
