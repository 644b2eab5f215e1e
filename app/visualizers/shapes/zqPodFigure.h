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
    /// A fan of an odd number of curves that meet at the newest arm, and that arm. `colorAt` gives the colour at an age
    /// of 0 to 1.
    template <int Curves, class ColorAt>
    void drawFan(const zqVec3& arm, float shortest, const ArmColors& armColors, ColorAt colorAt)
    {
        constexpr float Spread = 0.23f; // from curve to curve at the old end, by the arm
        const int poses = m_fan.size();
        const int pieces = Curves * poses + 1;
        if (poses == 0)
            return;
        drawLine(pieces, [&](float way) {
            const int vertex = int(std::lround(way * float(pieces)));
            const int curve = vertex / poses;
            if (curve == Curves) {
                const int half = vertex - Curves * poses;
                return Vertex{m_fan.tip(0, arm, shortest) * (half == 0 ? 0.5f : 0), armColors[size_t(half)]};
            }
            const int pose = curve % 2 == 0 ? poses - 1 - vertex % poses : vertex % poses;
            const float age = m_fan.age(pose);
            return Vertex{m_fan.tip(pose, arm, shortest) * (1 - Spread * age * float(curve)), colorAt(age)};
        });
    }

private:
    void openFan();

    static constexpr int Poses = 96;
    zqFan<Poses> m_fan;
    Angles m_angles{};
};
