#include "FilterCross.h"

#include <algorithm>
#include <cmath>

static constexpr float CrossWidth = 0.1f; ///< from the middle of an arm, laser units
static constexpr float StripeWidth = 0.15f;
static constexpr float FrameInside = 0.3f;
static constexpr float FrameOutside = 0.4f;

/// Goes round a square of half-size 1 from its lower left corner, along the lower side first.
static void followSquare(float turns, float& x, float& y)
{
    const float sides = 4 * zqFilterMath::cycle01(turns);
    const int side = int(sides);
    const float way = 2 * (sides - float(side)) - 1;
    x = side == 0 ? way : side == 1 ? 1 : side == 2 ? -way : -1;
    y = side == 0 ? -1 : side == 1 ? way : side == 2 ? 1 : -way;
}

void FilterCross::onMusic(const zqMusic& music)
{
    float size = m_kind == Cross ? 0.2f : 0.25f;
    if (m_kind == Frames)
        size *= zqFilterMath::cosine01(music.reactor1.spinPhase);
    followSquare(music.reactor2.spinPhase, m_x, m_y);
    m_x *= size;
    m_y *= size;
    m_rotation = zqFilterMath::Rotation(-(m_kind == Cross ? music.reactor3 : music.reactor4).spinPhase);
}

void FilterCross::process(zqVertex& point)
{
    hear();
    float x = point.x() - m_x;
    float y = point.y() - m_y;
    m_rotation.apply(x, y);
    const float light = zqFilterMath::vertColorMax(point);
    const float fromArms = std::min(std::fabs(x), std::fabs(y));

    const bool isWhite = m_kind == Cross ? fromArms < CrossWidth : fromArms >= FrameInside && fromArms < FrameOutside;
    if (m_kind == Stripe)
        point = {point.x(), point.y(), x < -StripeWidth ? light : 0, std::fabs(x) <= StripeWidth ? light : 0,
            x > StripeWidth ? light : 0};
    else if (isWhite)
        point = {point.x(), point.y(), light, light, light};
    else if (m_kind == Cross)
        zqFilterMath::VertexColorScale(point, 1 - clamp01((fromArms - 0.35f) / 0.65f));
}
