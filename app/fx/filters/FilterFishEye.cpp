#include "FilterFishEye.h"

#include "zqFilterMath.h"

#include <algorithm>
#include <cmath>

static constexpr float CornerRadius = 1.4142135f;
static constexpr float FlatRadius = 0.1f; ///< share of the corner's, within which all is magnified alike

void FilterFishEye::onMusic(const zqMusic& music)
{
    m_exponent = std::pow(1 - m_roundness, zqFilterMath::cosine(music.tempo40.phase)) - 1;
}

void FilterFishEye::process(zqVertex& point)
{
    hear();
    const float radius = std::max(std::hypot(point.x(), point.y()) / CornerRadius, FlatRadius);
    const float scale = std::pow(radius, m_exponent);
    point.x() *= scale;
    point.y() *= scale;
}
