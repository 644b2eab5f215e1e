#include "zqCircleBasicFigure.h"

#include "zqMaths.h"

#include <algorithm>
#include <cmath>

static constexpr int Rosettes = 3;
static constexpr float CircleRadius = 0.999f;
static constexpr int MinSteps = 68; ///< of a rosette
static constexpr int StepsPerLobe = 24; ///< fewer look broken ...
static constexpr int FrameSteps = 6000; ///< ... but more take long to work out
static constexpr float LobeEffort = 0.5f; ///< each takes the beam as long as such a piece of a circle

zqCircleBasicFigure::zqCircleBasicFigure()
    : zqVAFigure(2 * Rosettes)
{
    m_line.reserve(FrameSteps);
}

static float depthOf(int lobes)
{
    return lobes > 0 ? CircleRadius / float(lobes) : 0;
}

/// Of a rosette in its full size, by the mean speed along it.
static float lengthOf(int lobes)
{
    const float depth = depthOf(lobes);
    const float middle = CircleRadius - depth;
    const float swing = depth * float(lobes);
    return zqMaths::TwoPi * std::sqrt(middle * middle + (depth * depth + swing * swing) / 2);
}

void zqCircleBasicFigure::draw(const zqCircleBasicData& data, const zqVAMoment& moment, zqVAPen& pen)
{
    // The axes of each rosette's two turns.
    static const std::array<zqVec3, 2> Axes[Rosettes] = {
        {zqVec3::X_VECTOR, zqVec3::Y_VECTOR},
        {zqVec3::Y_VECTOR, zqVec3::Z_VECTOR},
        {zqVec3::X_VECTOR, zqVec3::Z_VECTOR},
    };
    startFrame(data.base, moment);
    const zqVAColors lineColors = colors();
    float wholeEffort = 0;
    for (const zqCircleBasicElementData& element : data.elements)
        wholeEffort += lengthOf(element.geometry) + float(element.geometry) * LobeEffort;
    share(Rosettes, wholeEffort);

    for (int i = 0; i < Rosettes; ++i) {
        const zqCircleBasicElementData& element = data.elements[i];
        zqAnimatedAngle& first = m_angles[2 * i];
        zqAnimatedAngle& second = m_angles[2 * i + 1];
        turn(first, data.speed(element.rotateX));
        turn(second, data.speed(element.rotateY));

        for (int copy = 0; copy < copies(); ++copy) {
            const zqTurn pose
                = zqTurn().turnedX(copyAngle(copy)).turned(Axes[i][0], first.value).turned(Axes[i][1], second.value);
            makeRosette(element.geometry, loudness(data.isLoudnessLinked(i)), pose, lineColors, copy);
            pen.drawLine(m_line);
        }
    }
}

void zqCircleBasicFigure::makeRosette(int lobes, float size, const zqTurn& pose, const zqVAColors& colors, int copy)
{
    const float depth = depthOf(lobes);
    const int room = FrameSteps / (copies() * Rosettes);
    const int steps = std::max(MinSteps, std::min(StepsPerLobe * lobes, room));
    m_line.clear();
    for (int i = steps; i >= 0; --i) {
        const float way = float(i) / float(steps);
        const float angle = placeAt(copy, way) * zqMaths::TwoPi;
        const float radius = size * (CircleRadius - depth + depth * std::cos(angle * float(lobes)));
        const zqVec3 p = pose({radius * std::cos(angle), radius * std::sin(angle), 0});
        m_line.push_back({p.x, p.y, p.z, colorAt(colors, copy, way)});
    }
}
