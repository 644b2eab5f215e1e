#include "zqPodFigure.h"

#include "zqMaths.h"

#include <cmath>

static constexpr float PodFigureFollowSeconds = 0.08f; ///< sudden turns would break the fans

zqPodFigure::zqPodFigure()
{
    m_is3d = true;
    m_scan.startWait = 4;
    m_scan.cornerDwell = 0;
}

/// As if the arms had turned before the figure was seen.
void zqPodFigure::openFan()
{
    constexpr float Way = 0.02f; // radians from pose to pose
    for (int i = Poses; i > 0; --i) {
        Angles angles = m_angles;
        for (float& angle : angles)
            angle -= Way * float(i);
        m_fan.turn(1.0f / Poses, poseOf(angles));
    }
}

/// The poses between are kept, too: a fan is as round at few frames a second as at many.
void zqPodFigure::turnTo(const Angles& angles, float part)
{
    if (m_fan.size() == 0)
        openFan();
    const int steps = 1 + int(part * Poses);
    const float follow = std::min(1.0f, seconds() / PodFigureFollowSeconds);
    Angles way;
    for (int axis = 0; axis < 3; ++axis)
        way[axis] = std::remainder(angles[axis] - m_angles[axis], zqMaths::TwoPi) * follow;
    for (int i = 0; i < steps; ++i) {
        for (int axis = 0; axis < 3; ++axis)
            m_angles[axis] += way[axis] / float(steps);
        m_fan.turn(part / float(steps), poseOf(m_angles));
    }
    for (float& angle : m_angles)
        angle = std::remainder(angle, zqMaths::TwoPi);
}
