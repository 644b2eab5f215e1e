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

    /// A fan of curves that meet at the newest arm. `colorAt` gives the colour at an age of 0 to 1.
    template <class ColorAt> void drawFan(const zqVec3& arm, float shortest, ColorAt colorAt)
    {
        constexpr int Curves = 3;
        constexpr float Spread = 0.23f; // from curve to curve at the old end, by the arm
        constexpr float Hub = 0.06f; // where arms begin: if all met in one point, it would glare
        const int poses = m_fan.size();
        const int pieces = Curves * poses;
        if (poses == 0)
            return;
        drawLine(pieces, [&](float way) {
            const int vertex = int(std::lround(way * float(pieces)));
            const int curve = vertex / poses;
            if (curve == Curves)
                return Vertex{m_fan.tip(0, arm, 1) * Hub, colorAt(0)};
            const int pose = curve % 2 == 0 ? poses - 1 - vertex % poses : vertex % poses;
            const float age = m_fan.age(pose);
            return Vertex{
                m_fan.tip(pose, arm, std::max(shortest, Hub)) * (1 - Spread * age * float(curve)), colorAt(age)};
        });
    }

private:
    void openFan();

    static constexpr int Poses = 96;
    zqFan<Poses> m_fan;
    Angles m_angles{};
};
