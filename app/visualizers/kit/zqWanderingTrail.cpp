#include "zqWanderingTrail.h"

#include "zqMaths.h"

#include <algorithm>
#include <cmath>

static constexpr float StrideFrames = 6;
static constexpr float FrameSeconds = 1.0f / 60; ///< of the attraction's time
static constexpr float ShortestStride = 0.02f; ///< a usual frame
static constexpr float StrideOfSpeed = 0.5f;
static constexpr float WidestTurn = 0.7f; ///< radians
static constexpr float TailStays = 0.9f; ///< share of the way to the point before it
static constexpr float Attraction = 0.2f;
static constexpr float RoomX = 1;
static constexpr float RoomYZ = 0.6f;

void zqWanderingTrail::attract(const zqVec3& place, float seconds)
{
    m_attractor = place;
    m_attraction = seconds;
    leavePoint();
}

void zqWanderingTrail::move(float pace, float speed)
{
    m_attraction = std::max(0.0f, m_attraction - pace * FrameSeconds);
    m_sinceStride += pace;
    m_points[0] += m_step * pace;
    zqVec3& tail = m_points[m_last];
    tail += (m_points[m_last - 1] - tail) * (1 - std::pow(TailStays, pace));
    const bool isBounced = bounce(pace);
    const bool isDue = m_sinceStride >= StrideFrames;
    if (isDue) {
        m_sinceStride = std::fmod(m_sinceStride, StrideFrames);
        stride(speed);
    }
    if (isDue || isBounced)
        leavePoint();
}

void zqWanderingTrail::stride(float speed)
{
    const float heading = std::atan2(m_step.y, m_step.x) + randRange(-WidestTurn, WidestTurn);
    const float length = StrideOfSpeed * speed + ShortestStride;
    m_step = {std::cos(heading) * length, std::sin(heading) * length, std::sin(heading) * length};
    m_step += (m_attractor - m_points[0]) * (m_attraction * Attraction);
    if (m_isFlat)
        m_step.z = 0;
}

bool zqWanderingTrail::bounce(float pace)
{
    const auto bounceAt = [pace](float wall, float place, float& step) {
        const bool leaves = std::fabs(place) > wall && place * step > 0;
        if (leaves)
            step = -step;
        return leaves ? 2 * step * pace : 0;
    };
    zqVec3& head = m_points[0];
    const zqVec3 back{
        bounceAt(RoomX, head.x, m_step.x), bounceAt(RoomYZ, head.y, m_step.y), bounceAt(RoomYZ, head.z, m_step.z)};
    head += back;
    return back.x != 0 || back.y != 0 || back.z != 0;
}

void zqWanderingTrail::leavePoint()
{
    std::copy_backward(m_points.begin(), m_points.begin() + m_last, m_points.begin() + m_last + 1);
    m_size = std::min(m_size + 1, m_last + 1);
}
