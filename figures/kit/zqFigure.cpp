#include "zqFigure.h"

#include "zqFollow.h"
#include "zqMaths.h"
#include "zqMusic.h"

#include <cmath>

static constexpr float DarkStep = 0.0625f; ///< of the beam from line to line
static constexpr float Flatness = 4e-6f; ///< squared distance by which the beam may miss a curve
static constexpr float SharpCorner = 0.8660254f; ///< cosine of 30 degrees
static constexpr float JoinedLines = 0.001f;
static constexpr float Arrived = 0.001f; ///< radians

zqFigure::zqFigure()
{
    setPosition({1, 1});
}

void zqFigure::onShouldStart()
{
    m_idle = m_music.hasHeardMusic ? 0 : 1;

    OLRenderParams params;
    params.rate = m_renderer->rate();
    params.on_speed = m_scan.step;
    params.off_speed = DarkStep;
    params.start_wait = m_scan.startWait;
    params.start_dwell = params.end_dwell = m_scan.endDwell;
    params.corner_dwell = m_scan.cornerDwell;
    params.end_wait = m_scan.endWait;
    params.curve_angle = SharpCorner;
    params.flatness = Flatness;
    params.snap = JoinedLines;
    params.render_flags = OL_RENDER_SMOOTH | (m_scan.isOrdered ? OL_RENDER_NOREORDER | OL_RENDER_NOREVERSE : 0);
    params.max_framelen = params.rate / m_scan.slowestFps;
    m_renderer->setRenderParams(&params);
}

void zqFigure::visit()
{
    constexpr float IdleSeconds = 0.3f; // in which it ends
    follow(m_idle, m_music.hasHeardMusic ? 0 : 1, seconds(), IdleSeconds);
    const float size = m_framing.times();
    const zqVec2& middle = m_framing.middle();
    setScale(size);
    setPosition({size * (1 - middle.x), size * (1 - middle.y)});
    zqVisualizer::visit();
    if (m_isFramed)
        m_framing.move(seconds());
}

void zqFigure::frame(zqVec3 place)
{
    m_renderer->transformVertex3(&place.x, &place.y, &place.z);
    m_framing.see(place.x, place.y);
}

/// From one angle to another, -pi to pi.
static float shortWay(float from, float to)
{
    return std::remainder(to - from, zqMaths::TwoPi);
}

void zqFigure::turn(zqAnimatedAngle& angle) const
{
    angle.value
        = zqMaths::periodIntervalKeeper(angle.value + angle.speed * angle.direction * pace(), 0, zqMaths::TwoPi);
}

void zqFigure::drift(zqAnimatedAngle& angle) const
{
    angle.value = std::fmod(angle.value + m_idle * angle.speed * angle.direction * pace(), zqMaths::TwoPi);
}

void zqFigure::swing(zqAnimatedAngle& angle, float min, float max) const
{
    angle.value += angle.speed * angle.direction * pace();
    if (angle.value > max || angle.value < min) {
        angle.direction = angle.value > max ? -1 : 1;
        angle.value = std::clamp(angle.value, min, max);
    }
}

void zqFigure::headFor(zqAnimatedAngle& angle, float target, float speed)
{
    angle.direction = angle.value > target ? -1 : 1;
    angle.speed = std::fabs(shortWay(angle.value, target)) > Arrived ? speed : 0;
}

void zqFigure::settle(zqAnimatedAngle& angle, float target) const
{
    if (angle.speed == 0 || std::fabs(shortWay(angle.value, target)) > angle.speed * pace())
        return;
    angle.value = target;
    angle.speed = 0;
}
