#pragma once

#include "zqFan.h"
#include "zqFigure.h"

#include <algorithm>
#include <array>
#include <cmath>

/// Arms from the middle that turn in space and leave fans of light behind, long and dark where they are old.
class zqPodFigure : public zqFigure
{
protected:
    using Angles = std::array<float, 3>; ///< radians about x, y and z

    zqPodFigure();

    virtual zqTurn poseOf(const Angles& angles) const = 0;
    /// Turns the arms to these angles by the short way, while the fan moves on by a part of itself.
    void turnTo(const Angles& angles, float part);

    /// An arm's outer and inner half.
    using ArmColors = std::array<unsigned, 2>;
    /// The fan of an arm from its old end on, and the arm. `colorAt` gives the fan's colour at an age of 0 to 1.
    template <class ColorAt>
    void drawFan(const zqVec3& arm, float shortest, const ArmColors& armColors, ColorAt colorAt)
    {
        const int poses = m_fan.size();
        if (poses == 0)
            return;
        const int pieces = poses + 1;
        drawLine(pieces, [&](float way) {
            const int pose = poses - 1 - int(std::lround(way * float(pieces)));
            if (pose >= 0)
                return Vertex{m_fan.tip(pose, arm, shortest), colorAt(m_fan.age(pose))};
            const bool isHalfWay = pose == -1;
            return Vertex{m_fan.tip(0, arm, shortest) * (isHalfWay ? 0.5f : 0), armColors[isHalfWay ? 0 : 1]};
        });
    }

private:
    void openFan();

    static constexpr int Poses = 96;
    zqFan<Poses> m_fan;
    Angles m_angles{};
};
