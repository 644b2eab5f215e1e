#include "FilterDiffract.h"

#include "zqColorUtil.h"
#include "zqFilterMath.h"
#include "zqMaths.h"

#include <cmath>

static constexpr float Spread = 0.125f; ///< of pure red and pure blue, laser units

void FilterDiffract::process(zqVertex& point)
{
    zqVertex color = point;
    float hue, saturation, light;
    zqColorUtil::rgb2hsv(color.r(), color.g(), color.b(), hue, saturation, light);
    const float third = 3 * hue;
    const float side = third < 2 ? third - 1 : 5 - 2 * third; // red -1, green 0, blue 1, and back
    const float way = clamp01(2 * light) * saturation * side * Spread;
    point.x() += way * std::cos(m_angle * zqMaths::TwoPi);
    point.y() += way * std::sin(m_angle * zqMaths::TwoPi);
}
