#include "zqWanderingTrail.h"

#include "zqMaths.h"

#include <algorithm>
#include <cmath>

static constexpr float StrideFrames = 6;
static constexpr float FrameSeconds = 1.0f / 60; ///< of the attraction's time
static constexpr float ShortestStride = 0.02f; ///< a usual frame
static constexpr float StrideOfSpeed = 0.5f;
static constexpr float WidestTurn = 0.7f; ///< radians
static constexpr float Attraction = 0.2f;

zqWanderingTrail::zqWanderingTrail(int strides, const zqVec2& room, bool countsBounces)
    : m_shownAge(float(strides) * StrideFrames)
    , m_shownCorners(countsBounces ? strides : m_corners.capacity())
    , m_room(room)
{
    const float heading = randRange(0, zqMaths::TwoPi);
    m_step = {std::cos(heading), std::sin(heading)};
    m_corners.push({});
    stride(0);
    while (m_corners[m_corners.size() - 1].age < m_shownAge)
        move(1, 0);
}

void zqWanderingTrail::attract(const zqVec2& place, float seconds)
{
    m_attractor = place;
    m_attraction = seconds;
}

void zqWanderingTrail::move(float pace, float speed)
{
    m_attraction = std::max(0.0f, m_attraction - pace * FrameSeconds);
    m_corners[0].place += m_step * pace;
    for (int i = 1; i < m_corners.size(); ++i)
        m_corners[i].age += pace;
    if (bounce())
        m_corners.push(m_corners[0]);
    m_sinceStride += pace;
    if (m_sinceStride >= StrideFrames) {
        m_sinceStride = std::fmod(m_sinceStride, StrideFrames);
        stride(speed);
    }
}

void zqWanderingTrail::stride(float speed)
{
    const float heading = std::atan2(m_step.y, m_step.x) + randRange(-WidestTurn, WidestTurn);
    m_step = zqVec2(std::cos(heading), std::sin(heading)) * (StrideOfSpeed * speed + ShortestStride);
    m_step += (m_attractor - m_corners[0].place) * (m_attraction * Attraction);
    m_corners.push(m_corners[0]);
}

bool zqWanderingTrail::bounce()
{
    const auto bounceAt = [](float wall, float& place, float& step) {
        const bool leaves = std::fabs(place) > wall && place * step > 0;
        if (leaves) {
            place = std::copysign(std::max(0.0f, 2 * wall - std::fabs(place)), place);
            step = -step;
        }
        return leaves;
    };
    zqVec2& head = m_corners[0].place;
    const bool isBounced = bounceAt(m_room.x, head.x, m_step.x);
    return bounceAt(m_room.y, head.y, m_step.y) || isBounced;
}

float zqWanderingTrail::shownAge() const
{
    return std::min(m_shownAge, m_corners[std::min(m_corners.size() - 1, m_shownCorners)].age);
}

int zqWanderingTrail::lines() const
{
    int i = 1;
    while (i < m_corners.size() - 1 && m_corners[i].age < shownAge())
        ++i;
    return i;
}

float zqWanderingTrail::wayOn(int line, float part) const
{
    const float end = std::min(m_corners[line + 1].age, shownAge());
    return (m_corners[line].age * (1 - part) + end * part) / shownAge();
}

zqVec2 zqWanderingTrail::at(float way) const
{
    const float age = way * shownAge();
    int i = 0;
    while (i < m_corners.size() - 2 && m_corners[i + 1].age <= age)
        ++i;
    const Corner& from = m_corners[i];
    const Corner& to = m_corners[i + 1];
    const float span = to.age - from.age;
    const float t = span > 0 ? (age - from.age) / span : 0;
    return from.place + (to.place - from.place) * t;
}
