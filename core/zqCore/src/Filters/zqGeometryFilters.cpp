#include "zqGeometryFilters.h"

#include "zqMaths.h"

#include <algorithm>
#include <cmath>

static constexpr float SmallestScale = 0.1f;
static constexpr float SmallestTurn = 0.005f; ///< radians that are worth the work
static constexpr float SmallestKeystone = 0.005f; ///< change of a keystone value
static constexpr float KeystoneTurns = 1.0f / 12;
static constexpr float KeystoneDistance = 3; ///< of the eye from the plane that is tilted

void zqScaleFilter::setXScale(float scale)
{
    m_x = std::clamp(scale, SmallestScale, 1.0f);
}
void zqScaleFilter::setYScale(float scale)
{
    m_y = std::clamp(scale, SmallestScale, 1.0f);
}

void zqScaleFilter::process(zqVertex& point)
{
    if (!m_enabled)
        return;
    point.x() *= m_x;
    point.y() *= m_y;
}

void zqRotateFilter::process(zqVertex& point)
{
    if (!m_enabled)
        return;
    m_turn.set(angle / 360);
    m_turn.revert(point.x(), point.y());
}

void zqFlipFilter::process(zqVertex& point)
{
    if (x)
        point.x() = -point.x();
    if (y)
        point.y() = -point.y();
}

zqShiftFilter::zqShiftFilter(std::vector<const zqScaleFilter*> scales)
    : m_scales(std::move(scales))
{
}

void zqShiftFilter::process(zqVertex& point)
{
    float scaleX = 1;
    float scaleY = 1;
    for (const zqScaleFilter* scale : m_scales) {
        if (scale->enabled()) {
            scaleX *= scale->xScale();
            scaleY *= scale->yScale();
        }
    }
    point.x() += (1 - scaleX) * x;
    point.y() += (1 - scaleY) * y;
}

void zq3dRotateFilter::setX(float halfTurns)
{
    m_x = halfTurns * zqMaths::Pi;
}
void zq3dRotateFilter::setY(float halfTurns)
{
    m_y = halfTurns * zqMaths::Pi;
}

void zq3dRotateFilter::process(zqVertex& point)
{
    if (std::abs(m_x) < SmallestTurn && std::abs(m_y) < SmallestTurn)
        return;
    m_turnX.set(m_x / zqMaths::TwoPi);
    m_turnY.set(m_y / zqMaths::TwoPi);

    // About the vertical axis first; the depth that it gives feeds the turn about the horizontal one.
    float depth = 0;
    m_turnX.revert(point.x(), depth);
    m_turnY.apply(point.y(), depth);
}

void zqKeystoneFilter::setPitch(float pitch)
{
    if (std::abs(pitch - m_pitch) >= SmallestKeystone)
        m_pitch = pitch;
}

void zqKeystoneFilter::setYaw(float yaw)
{
    if (std::abs(yaw - m_yaw) >= SmallestKeystone)
        m_yaw = yaw;
}

void zqKeystoneFilter::process(zqVertex& point)
{
    if (m_pitch * KeystoneTurns != m_turnPitch.turns() || m_yaw * KeystoneTurns != m_turnYaw.turns())
        update();
    project(point.x(), point.y());
    point.x() *= m_fit;
    point.y() *= m_fit;
}

/// The plane turned about the horizontal axis, then about the vertical one, as the eye sees it.
void zqKeystoneFilter::project(float& x, float& y) const
{
    float depth = 0;
    m_turnPitch.apply(y, depth);
    m_turnYaw.revert(x, depth);
    const float nearness = KeystoneDistance / (KeystoneDistance + depth);
    x *= nearness;
    y *= nearness;
}

void zqKeystoneFilter::update()
{
    m_turnPitch.set(m_pitch * KeystoneTurns);
    m_turnYaw.set(m_yaw * KeystoneTurns);

    float farthest = 0;
    for (const zqVec2 corner : {zqVec2(-1, -1), zqVec2(1, -1), zqVec2(1, 1), zqVec2(-1, 1)}) {
        float x = corner.x;
        float y = corner.y;
        project(x, y);
        farthest = std::max({farthest, std::abs(x), std::abs(y)});
    }
    m_fit = 1 / farthest;
}
