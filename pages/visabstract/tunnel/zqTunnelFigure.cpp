#include "zqTunnelFigure.h"

#include "zqMaths.h"
#include "zqTurn.h"

#include <algorithm>
#include <cmath>

static constexpr float FullSpeed = 0.2f; ///< of the way to the next ring in a frame; faster, the rings seem to stand
static constexpr float LengthPerOffset = 100.0f / 256; ///< of the tube
static constexpr float Bend = 0.15f; ///< of its end to the side, by the length
static constexpr float PathStep = 0.01f;
static constexpr int CircleSides = 30;
static constexpr int RingSteps = 60; ///< that can differ in colour
static constexpr float QuietestHue = 0.2f; ///< turns

namespace {
enum Angle
{
    BendX,
    BendY,
    Spin,
    AngleCount
};
} // namespace

zqTunnelFigure::zqTunnelFigure()
    : zqVAFigure(AngleCount)
{
    m_line.reserve(2 * RingSteps);
}

void zqTunnelFigure::draw(const zqTunnelData& data, const zqVAMoment& moment, zqVAPen& pen)
{
    startFrame(data.base, moment);
    for (int axis = 0; axis < AngleCount; ++axis)
        turn(m_angles[axis], data.rotateSpeed(axis));
    fly(data);

    const int geometry = data.element.geometry;
    const int sides = geometry == zqTunnelElementData::Circle ? CircleSides : geometry + 3;
    const float radius = float(data.element.scale) / 100 * loudness(data.base.audioLink != 0);
    const zqVAColors ringColors = colors(0, QuietestHue);
    for (int i = 0; i < m_ringCount; ++i) {
        const Ring& ring = m_rings[i];
        makeRing(ring, data.frequencyLink != 0 ? ring.sides : sides, radius, ringColors, float(i) / float(copies()));
        pen.drawLine(m_line);
    }
}

void zqTunnelFigure::fly(const zqTunnelData& data)
{
    constexpr int MelodySides[] = {4, 5, CircleSides, 3};
    m_ringCount = copies() + 1;
    m_length = 1 + float(data.base.echoOffset) * LengthPerOffset;
    m_way += FullSpeed * float(data.element.speed) / 100 * pace() / float(m_ringCount);
    m_way -= std::floor(m_way);

    for (int i = 0; i < m_ringCount; ++i) {
        Ring& ring = m_rings[i];
        const float last = ring.depth;
        ring.depth = -float(i) / float(m_ringCount) - m_way;
        ring.depth -= std::floor(ring.depth);
        if (std::fabs(ring.depth - last) > 0.5f)
            ring = {MelodySides[pitch() % 4], 0, ring.depth};
        const float spin = (1 - ring.depth) * m_angles[Spin].speed * m_angles[Spin].direction;
        ring.angle = zqMaths::periodIntervalKeeper(ring.angle + spin, 0, zqMaths::TwoPi);
    }
}

/// The tube bends the more the farther it is.
zqVec3 zqTunnelFigure::pathAt(float depth) const
{
    const float bend = Bend * m_length * zqMaths::normLog(std::pow(depth, 4.0f), 1);
    return {bend * std::cos(depth * zqMaths::TwoPi + m_angles[BendX].value), bend * std::cos(m_angles[BendY].value),
        -m_length * depth};
}

void zqTunnelFigure::makeRing(const Ring& ring, int sides, float radius, const zqVAColors& colors, float progress)
{
    const zqVec3 centre = pathAt(ring.depth);
    zqVec3 direction = centre - pathAt(ring.depth + PathStep);
    direction.norm();
    const zqTurn turn = zqTurn().turnedZ(ring.angle).facing(direction);

    const auto corner = [&](int i) {
        const float angle = (float(i) - 0.5f) * zqMaths::TwoPi / float(sides);
        return zqVec3(radius * std::cos(angle), radius * std::sin(angle), 0);
    };
    const int stepsPerSide = RingSteps / sides;
    m_line.clear();
    for (int i = 0; i <= sides * stepsPerSide; ++i) {
        const zqVec3 from = corner(i / stepsPerSide);
        const zqVec3 to = corner(i / stepsPerSide + 1);
        const zqVec3 flat = from + (to - from) * (float(i % stepsPerSide) / float(stepsPerSide));
        const zqVec3 p = inPerspective(centre + turn(flat));
        const float place = float(i) / float(sides * stepsPerSide);
        m_line.push_back({p.x, p.y, p.z, colors.at(place, progress)});
    }
}
