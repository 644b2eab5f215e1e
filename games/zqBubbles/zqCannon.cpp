#include "zqCannon.h"

#include "zqDirections.h"
#include "zqMaths.h"

#include <algorithm>
#include <cmath>
#include <utility>

static constexpr float Turn = 0.035f; ///< radians a step
static constexpr float StickThreshold = 0.225f;

zqCannon::zqCannon(const zqVec2& position, float leastAngle, float mostAngle)
    : m_pose{position, std::copysign(zqMaths::Pi / 2, leastAngle)}
    , m_leastAngle(leastAngle)
    , m_mostAngle(mostAngle)
{
}

void zqCannon::step(zqGameKeys& keys)
{
    const float way = keys.x() != 0 ? keys.x() : keys.latestWay().x;
    if (std::fabs(way) > StickThreshold) {
        const bool isClockwise = (way > 0) == (m_leastAngle > 0); // pointing down, the right lies counter-clockwise
        m_pose.angle = std::clamp(m_pose.angle + (isClockwise ? -Turn : Turn), m_leastAngle, m_mostAngle);
    }
    m_isFired = keys.take(Qt::Key_Space) || (m_isFired && keys.isHeld(Qt::Key_Space));
}

bool zqCannon::takeShot()
{
    return std::exchange(m_isFired, false);
}

zqVec2 zqCannon::aim(float length) const
{
    return polar(m_pose.angle, length);
}
