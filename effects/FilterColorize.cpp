#include "FilterColorize.h"

#include "zqColorUtil.h"
#include "zqFilterMath.h"
#include "zqMaths.h"

#include <cmath>

static constexpr float WhiteRadius = 0.1f; ///< of the wheel's hub; the colours are full at twice that
static constexpr float ColorizeRedAt = 13.0f / 12; ///< turns from the left side to where the hues begin

void FilterColorize::process(zqVertex& point)
{
    const float angle = std::atan2(point.y(), point.x()) / zqMaths::TwoPi;
    const float hue = zqFilterMath::cycle01(angle + ColorizeRedAt + m_rotation);
    const float saturation = clamp01(std::hypot(point.x(), point.y()) / WhiteRadius - 1);
    const float light = clamp01(zqFilterMath::vertColorMax(point));
    zqFilterMath::VertexColorSet(point, zqColorUtil::colorHSV(hue * 360, saturation, light));
}
