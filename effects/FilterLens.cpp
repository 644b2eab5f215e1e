#include "FilterLens.h"

#include "zqFilterMath.h"

#include <algorithm>
#include <cmath>

static constexpr float BorderWidth = 0.5f;
static constexpr float Fold = 0.6f; ///< share of its distance by which the ring of a warp moves at most
static constexpr float Squeeze = 0.7f; ///< the same of a pinch; with 1, half of the lens would lie on one point
static constexpr float Radius[] = {0.9f, 0.5f, 0.75f}; ///< by kind

void FilterLens::onMusic(const zqMusic& music)
{
    // The lens goes round on a circle or a diamond that may breathe.
    if (m_kind == Pinch) {
        const float size = 0.3f + 0.2f * zqFilterMath::cosine01(music.reactor1.spinPhase);
        const float turns = music.reactor2.spinPhase;
        m_x = size * zqFilterMath::zigzag(turns - 0.25f);
        m_y = size * zqFilterMath::zigzag(turns);
        return;
    }
    const bool isWarp = m_kind == Warp;
    const float size = isWarp ? 0.3f + 0.4f * zqFilterMath::cosine01(music.reactor4.spinPhase) : 0.5f;
    const float turns = isWarp ? music.reactor1.spinPhase : music.reactor4.spinPhase;
    m_x = size * zqFilterMath::cosine(turns);
    m_y = size * zqFilterMath::cosine(turns - 0.25f);
}

float FilterLens::push(float distance) const
{
    switch (m_kind) {
    case Round:
        return 1 - distance;
    case Warp: // the outer half folds inwards, and is back in its place at the border: lines don't tear there
        return distance > 0.5f ? Fold * (std::fabs(4 * distance - 3) - 1) : 2 - 4 * distance;
    default:
        return -Squeeze * clamp01(2 * (1 - distance));
    }
}

void FilterLens::process(zqVertex& point)
{
    hear();
    const float dx = point.x() - m_x;
    const float dy = point.y() - m_y;
    const float distance = std::hypot(dx, dy) / Radius[m_kind];
    if (!(distance < 1))
        return;
    float away = push(distance);
    if (m_kind == Round) { // ever less towards the border, or the largest part of the picture would be cut off
        const float room = 1 - std::max(std::fabs(point.x()), std::fabs(point.y()));
        away *= clamp01(room / BorderWidth);
    }
    point.x() += dx * away;
    point.y() += dy * away;
}
