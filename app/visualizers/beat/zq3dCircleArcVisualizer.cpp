#include "zq3dCircleArcVisualizer.h"

#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqRandomGenerator.h"
#include "zqRendererOpenlase.h"

#include <cmath>

namespace {

enum Family
{
    Looks,
    Radii,
    Spans,
    Tilts,
    Turns
};

enum class Rings
{
    Ladder, ///< one inside the other
    Free,
    Full, ///< from near the centre to the rim
    Rim ///< thin, at the rim
};

struct Look
{
    std::array<unsigned, 4> colors; ///< by arc
    Rings rings;
    float minSpan; ///< radians
    float maxSpan;
    bool tiltSettles; ///< the arcs turn to one pose and stay; else they tumble
    bool darkSides;
};

constexpr float Pi = zqMaths::Pi;
constexpr Look AllLooks[] = {
    {{0x00CCFF, 0x0099CC, 0xFFFF00, 0x00CCFF}, Rings::Ladder, 0.4f * Pi, 1.8f * Pi, true, false},
    {{0x6600FF, 0x00FFFF, 0xCC00FF, 0x00CCFF}, Rings::Free, 0.4f * Pi, 1.8f * Pi, false, false},
    {{0x00FF00, 0xCCFF00, 0xFFFF00, 0x00FFCC}, Rings::Free, 0.4f * Pi, 1.8f * Pi, false, false},
    {{0xFF0000, 0xFFFF00, 0xFF6600, 0xFF00FF}, Rings::Full, 0.05f * Pi, 0.25f * Pi, false, false},
    {{0x00FF00, 0xCCFF00, 0xFFFF00, 0x00FFCC}, Rings::Free, 0.4f * Pi, 1.8f * Pi, true, false},
    {{0x6600FF, 0x00FFFF, 0xCC00FF, 0x00CCFF}, Rings::Free, 0.4f * Pi, 1.8f * Pi, true, false},
    {{0xFFFF00, 0xFF6600, 0xFF0000, 0xCC0000}, Rings::Ladder, 2 * Pi, 2 * Pi, false, true},
    {{0xFF00FF, 0xFF0000, 0xFF0066, 0xFF6600}, Rings::Rim, 0.25f * Pi, 1.5f * Pi, true, false},
};
constexpr unsigned DarkSide = 0x111111;

constexpr float MinInnerRadius = 0.15f;
constexpr float MaxInnerRadius = 0.8f;
constexpr float MinOuterRadius = 0.25f;
constexpr float SettledX = 1.75f * Pi;
constexpr float SettledY = 0;
constexpr float NearlySettled = 0.2f; ///< radians

constexpr float StepMargin = 0.005f; ///< seconds that a step ends before its beat
constexpr float TurnMargin = 0.01f;
constexpr float TurnBeats = 16;

constexpr float StepAngle = 0.2f; ///< radians of a curve of radius 1 that still look round as a straight line
constexpr int SideSteps = 4; ///< for the shade
constexpr float NoCurve = 0.1f * Pi; ///< up to here the inner curve is left out
constexpr float ThinRing = 0.05f; ///< up to here the sides are left out
constexpr float DepthShade = 0.35f; ///< darkening per laser unit of depth

int randomInt(int min, int max)
{
    return zqRandomGenerator::instance()->generate(min, max);
}

void reverse(zqAnimatedAngle& angle, float speed)
{
    angle.direction = -angle.direction;
    angle.speed = speed;
}

void headFor(zqAnimatedAngle& angle, float target, float speed)
{
    if (std::fabs(target - angle.value) <= NearlySettled)
        return;
    angle.direction = angle.value > target ? -1 : 1;
    angle.speed = speed;
}

void settle(zqAnimatedAngle& angle, float target)
{
    if (std::fabs(angle.value - target) >= 1.2f * angle.speed)
        return;
    angle.value = target;
    angle.speed = 0;
}

} // namespace

zq3dCircleArcVisualizer::zq3dCircleArcVisualizer()
{
    m_is3d = true;
    m_rate = 20000;
    for (size_t i = 0; i < m_arcs.size(); i += 2)
        m_arcs[i].z.direction = -1;
    setTriggers({{0, Looks, 4}, {0, Radii}, {0, Spans}, {0, Tilts}, {0, Turns}});
}

int zq3dCircleArcVisualizer::maxStepForFamily(int family) const
{
    constexpr int Steps[] = {int(std::size(AllLooks)), 3, 1, 3, 1};
    return Steps[family];
}

float zq3dCircleArcVisualizer::durationForStep(int step, int, int family) const
{
    const bool isLong = family == Spans || family == Tilts || (family == Radii && step < 2);
    return (isLong ? 1.95f : 1) * durationForOneBeat(StepMargin);
}

void zq3dCircleArcVisualizer::setupNextStepForAnimAndFamily(int, int family, int step)
{
    if (family == Looks)
        m_nextLook = step;
    for (size_t i = 0; i < m_arcs.size(); ++i) {
        if (family == Radii)
            chooseRadii(m_arcs[i], int(i), step);
        else if (family == Spans)
            chooseSpan(m_arcs[i]);
        else if (family == Tilts)
            chooseTilt(m_arcs[i], step);
        else if (family == Turns)
            chooseTurn(m_arcs[i]);
    }
}

void zq3dCircleArcVisualizer::chooseRadii(Arc& arc, int position, int step) const
{
    const auto nearby = [](float min, float max, float from) {
        return zqMaths::rndFloatBetweenWithInterval(min, max, from, 0, 50);
    };
    float& inner = arc.target.innerRadius;
    float& outer = arc.target.outerRadius;
    switch (AllLooks[m_look].rings) {
    case Rings::Ladder:
        outer = 1 - 0.2f * float(int(m_arcs.size()) - 1 - position);
        inner = outer - 0.1f;
        break;
    case Rings::Free:
        if (step == 0) {
            inner = nearby(MinInnerRadius, MaxInnerRadius, arc.shape.innerRadius);
            if (inner > outer)
                inner = 0.95f * outer;
        } else if (step == 1) {
            outer = nearby(MinOuterRadius, 1, arc.shape.outerRadius);
            if (inner > outer)
                outer = 1.1f * inner;
        } else {
            outer = 1;
            inner = zqMaths::rndFloatBetween(MinInnerRadius, 0.6f);
        }
        break;
    case Rings::Full:
        inner = MinInnerRadius;
        outer = 1;
        break;
    case Rings::Rim:
        inner = zqMaths::rndFloatBetween(0.8f, 0.99f);
        outer = 1;
        break;
    }
}

void zq3dCircleArcVisualizer::chooseSpan(Arc& arc) const
{
    const Look& look = AllLooks[m_look];
    arc.target.span = zqMaths::rndFloatBetweenWithInterval(look.minSpan, look.maxSpan, arc.shape.span, 0, 100);
}

void zq3dCircleArcVisualizer::chooseTilt(Arc& arc, int step) const
{
    const auto speed = [this] {
        return speedForTurns(float(randomInt(2, 5)), TurnBeats, TurnMargin);
    };
    if (AllLooks[m_look].tiltSettles) {
        headFor(arc.x, SettledX, speed());
        headFor(arc.y, SettledY, speed());
        return;
    }
    arc.x.speed = arc.y.speed = 0;
    if (step != 1)
        reverse(arc.x, speed());
    if (step != 0)
        reverse(arc.y, speed());
}

void zq3dCircleArcVisualizer::chooseTurn(Arc& arc) const
{
    const int turns = m_look == 0 ? 8 : randomInt(4, 7);
    reverse(arc.z, speedForTurns(float(turns), TurnBeats, TurnMargin));
}

void zq3dCircleArcVisualizer::endOfAnimation(int, int family)
{
    if (family == Looks)
        m_look = m_nextLook;
    for (Arc& arc : m_arcs) {
        if (family == Radii) {
            arc.shape.innerRadius = arc.target.innerRadius;
            arc.shape.outerRadius = arc.target.outerRadius;
        } else if (family == Spans) {
            arc.shape.span = arc.target.span;
        }
    }
}

void zq3dCircleArcVisualizer::draw()
{
    const Look& look = AllLooks[m_look];
    const Look& nextLook = AllLooks[m_nextLook];
    const float change = stepProgress(0, Looks);
    for (size_t i = 0; i < m_arcs.size(); ++i) {
        const auto blend = [change](unsigned from, unsigned to) {
            return unsigned(zqColorUtil::lerpInt(int(from), int(to), change));
        };
        const auto sideColor = [i](const Look& l) {
            return l.darkSides ? DarkSide : l.colors[i];
        };
        drawArc(m_arcs[i], blend(look.colors[i], nextLook.colors[i]), blend(sideColor(look), sideColor(nextLook)));
        turn(m_arcs[i]);
    }
}

zq3dCircleArcVisualizer::Shape zq3dCircleArcVisualizer::shownShape(const Arc& arc) const
{
    const float resize = stepProgress(0, Radii);
    const float respan = stepProgress(0, Spans);
    return {zqColorUtil::lerpF(arc.shape.innerRadius, arc.target.innerRadius, resize),
        zqColorUtil::lerpF(arc.shape.outerRadius, arc.target.outerRadius, resize),
        zqColorUtil::lerpF(arc.shape.span, arc.target.span, respan)};
}

void zq3dCircleArcVisualizer::drawArc(const Arc& arc, unsigned curveColor, unsigned sideColor)
{
    const auto turned = [&arc](const zqVec3& v) {
        return v.rotate3d(zqVec3::Z_VECTOR, arc.z.value)
            .rotate3d(zqVec3::Y_VECTOR, arc.y.value)
            .rotate3d(zqVec3::X_VECTOR, arc.x.value);
    };
    const zqVec3 right = turned(zqVec3::X_VECTOR);
    const zqVec3 up = turned(zqVec3::Y_VECTOR);

    /// A stroke in the arc's plane from one radius and angle to another.
    const auto stroke = [&](float radius, float toRadius, float angle, float toAngle, unsigned color) {
        const int steps = SideSteps + int(std::fabs(toAngle - angle) * std::sqrt(radius) / StepAngle);
        m_renderer->begin(OL_LINESTRIP);
        for (int i = 0; i <= steps; ++i) {
            const float way = float(i) / float(steps);
            const float r = zqColorUtil::lerpF(radius, toRadius, way);
            const float a = zqColorUtil::lerpF(angle, toAngle, way);
            const zqVec3 p = right * (r * std::cos(a)) + up * (r * std::sin(a));
            m_renderer->vertex3(p.x, p.y, p.z, unsigned(zqColorUtil::lerpInt(int(color), 0, (p.z + 1) * DepthShade)));
        }
        m_renderer->end();
    };

    const Shape s = shownShape(arc);
    const bool hasSides = std::fabs(s.innerRadius - s.outerRadius) > ThinRing;
    if (hasSides)
        stroke(s.innerRadius, s.outerRadius, 0, 0, sideColor);
    stroke(s.outerRadius, s.outerRadius, 0, s.span, curveColor);
    if (hasSides)
        stroke(s.outerRadius, s.innerRadius, s.span, s.span, sideColor);
    if (s.span > NoCurve)
        stroke(s.innerRadius, s.innerRadius, s.span, 0, curveColor);
}

void zq3dCircleArcVisualizer::turn(Arc& arc) const
{
    for (zqAnimatedAngle* angle : {&arc.x, &arc.y, &arc.z})
        angle->update(0, zqMaths::TwoPi, true);
    if (AllLooks[m_nextLook].tiltSettles) {
        settle(arc.x, SettledX);
        settle(arc.y, SettledY);
    }
}
