#include "FilterCorners.h"

#include "zqFilterMath.h"

#include <algorithm>
#include <cmath>

static constexpr float CornersCyclesPerBeat = 0.2777778f;
static constexpr float InnerDiamond = 1.001f; ///< |x| + |y|, within which nothing moves

/// Rises over an eighth of the cycle, stays for a quarter, falls over an eighth and rests.
static float trapezoid(float turns)
{
    const float eighths = 8 * zqFilterMath::cycle01(turns);
    return clamp01(std::min(eighths, 4 - eighths));
}

void FilterCorners::onMusic(const zqMusic& music)
{
    m_phase = zqFilterMath::cycle01(m_phase + music.tempo40.step * BlocksPerReading * CornersCyclesPerBeat);
    for (size_t i = 0; i < m_folds.size(); ++i) {
        const float push = m_isB ? clamp01(std::sqrt(2 * music.volume)) : trapezoid(m_phase + float(i) / 4);
        m_folds[i] = zqFilterMath::cosine01(push / 2);
    }
}

void FilterCorners::process(zqVertex& point)
{
    hear();
    const float x = std::fabs(point.x());
    const float y = std::fabs(point.y());
    if (x + y < InnerDiamond)
        return;
    // Folded, the corner is its own mirror image across the side of the diamond.
    const bool isRight = point.x() > 0;
    const bool isUpper = point.y() > 0;
    const float fold = m_folds[isRight ? (isUpper ? 0 : 3) : (isUpper ? 1 : 2)];
    const float newX = std::clamp(x + (1 - x - y) * fold, -1.0f, 1.0f);
    const float newY = std::clamp(y + (1 - x - y) * fold, -1.0f, 1.0f);
    point.x() = isRight ? newX : -newX;
    point.y() = isUpper ? newY : -newY;
}
