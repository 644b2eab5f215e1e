#include "FilterFishEye.h"

#include "zqFilterMath.h"

#include <algorithm>
#include <cmath>

static constexpr float FlatRadius = 0.14f; ///< within which all is magnified alike

void FilterFishEye::onMusic(const zqMusic& music)
{
    m_exponent = std::pow(1 - m_roundness, zqFilterMath::cosine(music.tempo40.phase)) - 1;
}

void FilterFishEye::process(zqVertex& point)
{
    hear();
    // A bulge leaves the middle of the picture's sides in their place and a pinch its corners, so that all of it stays
    // in the frame.
    const float still = m_exponent < 0 ? 1 : zqFilterMath::CornerRadius;
    const float scale = std::pow(std::max(std::hypot(point.x(), point.y()), FlatRadius) / still, m_exponent);
    point.x() *= scale;
    point.y() *= scale;
}
