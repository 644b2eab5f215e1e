#include "zq3dCircleArcVisualizer.h"

#include "zqLineColors.h"
#include "zqMaths.h"
#include "zqRandomGenerator.h"
#include "zqTurn.h"

#include <cmath>

namespace {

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

constexpr Look AllLooks[] = {
    {{0x00CCFF, 0x0099CC, 0xFFFF00, 0x00CCFF}, Rings::Ladder, 0.4f * zqMaths::Pi, 1.8f * zqMaths::Pi, true, false},
    {{0x6600FF, 0x00FFFF, 0xCC00FF, 0x00CCFF}, Rings::Free, 0.4f * zqMaths::Pi, 1.8f * zqMaths::Pi, false, false},
    {{0x00FF00, 0xCCFF00, 0xFFFF00, 0x00FFCC}, Rings::Free, 0.4f * zqMaths::Pi, 1.8f * zqMaths::Pi, false, false},
    {{0xFF0000, 0xFFFF00, 0xFF6600, 0xFF00FF}, Rings::Full, 0.05f * zqMaths::Pi, 0.25f * zqMaths::Pi, false, false},
    {{0x00FF00, 0xCCFF00, 0xFFFF00, 0x00FFCC}, Rings::Free, 0.4f * zqMaths::Pi, 1.8f * zqMaths::Pi, true, false},
    {{0x6600FF, 0x00FFFF, 0xCC00FF, 0x00CCFF}, Rings::Free, 0.4f * zqMaths::Pi, 1.8f * zqMaths::Pi, true, false},
    {{0xFFFF00, 0xFF6600, 0xFF0000, 0xCC0000}, Rings::Ladder, 2 * zqMaths::Pi, 2 * zqMaths::Pi, false, true},
    {{0xFF00FF, 0xFF0000, 0xFF0066, 0xFF6600}, Rings::Rim, 0.25f * zqMaths::Pi, 1.5f * zqMaths::Pi, true, false},
};
constexpr unsigned DarkSide = 0x111111;

constexpr float MinInnerRadius = 0.15f;
constexpr float MaxInnerRadius = 0.8f;
constexpr float MinOuterRadius = 0.25f;
constexpr float SettledX = 1.75f * zqMaths::Pi;
constexpr float SettledY = 0;
constexpr float CircleArcTurnBeats = 16;

constexpr int PiecesPerTurn = 120;
constexpr int SidePieces = 4; ///< for the shade
constexpr float NoCurve = 0.1f * zqMaths::Pi; ///< up to here the inner curve is left out
constexpr float ThinRing = 0.05f; ///< up to here the sides are left out

int randomInt(int min, int max)
{
    return zqRandomGenerator::instance()->generate(min, max);
}

} // namespace

zq3dCircleArcVisualizer::zq3dCircleArcVisualizer()
    : m_arcs(this,
        {{&Arc::look, Looks}, {&Arc::curveColor, Looks}, {&Arc::sideColor, Looks}, {&Arc::innerRadius, Radii},
            {&Arc::outerRadius, Radii}, {&Arc::span, Spans}})
{
    m_is3d = true;
    m_scan.isOrdered = false;
    for (int i = 0; i < Arcs; ++i) {
        chooseLook(i, 0);
        m_arcs.set(m_arcs.target(i), i);
        m_poses[i].z.direction = i % 2 == 0 ? -1 : 1;
    }
    setTriggers({{0, Looks, 4}, {0, Radii}, {0, Spans}, {0, Tilts}, {0, Turns}});
    setSteps({{int(std::size(AllLooks)), 1}, {3, 2}, {1, 2}, {3, 2}, {1, 1}});
}

float zq3dCircleArcVisualizer::beatsForStep(int step, int anim, int family) const
{
    const bool isQuick = family == Radii && step == 2;
    return isQuick ? 1 : zqVantrelVisualizer::beatsForStep(step, anim, family);
}

void zq3dCircleArcVisualizer::setupNextStepForAnimAndFamily(int, int family, int step)
{
    for (int i = 0; i < Arcs; ++i) {
        if (family == Looks)
            chooseLook(i, step);
        else if (family == Radii)
            chooseRadii(i, step);
        else if (family == Spans)
            chooseSpan(i);
        else if (family == Tilts)
            chooseTilt(m_poses[i], step);
        else if (family == Turns)
            chooseTurn(m_poses[i]);
    }
}

void zq3dCircleArcVisualizer::chooseLook(int arc, int look)
{
    Arc& target = m_arcs.target(arc);
    target.look = look;
    target.curveColor = AllLooks[look].colors[arc];
    target.sideColor = AllLooks[look].darkSides ? DarkSide : target.curveColor;
}

void zq3dCircleArcVisualizer::chooseRadii(int arc, int step)
{
    const auto nearby = [](float min, float max, float from) {
        return zqMaths::rndFloatBetweenWithInterval(min, max, from, 0, 50);
    };
    const Arc& now = m_arcs.now(arc);
    float& inner = m_arcs.target(arc).innerRadius;
    float& outer = m_arcs.target(arc).outerRadius;
    switch (AllLooks[now.look].rings) {
    case Rings::Ladder:
        outer = 1 - 0.2f * float(Arcs - 1 - arc);
        inner = outer - 0.1f;
        break;
    case Rings::Free:
        if (step == 0) {
            inner = nearby(MinInnerRadius, MaxInnerRadius, now.innerRadius);
            if (inner > outer)
                inner = 0.95f * outer;
        } else if (step == 1) {
            outer = nearby(MinOuterRadius, 1, now.outerRadius);
            if (inner > outer)
                outer = std::min(1.0f, 1.1f * inner);
        } else {
            outer = 1;
            inner = std::max(MinInnerRadius, zqMaths::rndFloatBetweenWithInterval(0.1f, 0.6f, 0.3f, 0, 100));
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

void zq3dCircleArcVisualizer::chooseSpan(int arc)
{
    const Arc& now = m_arcs.now(arc);
    const Look& look = AllLooks[now.look];
    m_arcs.target(arc).span = zqMaths::rndFloatBetweenWithInterval(look.minSpan, look.maxSpan, now.span, 0, 100);
}

void zq3dCircleArcVisualizer::chooseTilt(Pose& pose, int step) const
{
    const auto speed = [this] {
        return speedForTurns(float(randomInt(2, 5)), CircleArcTurnBeats);
    };
    if (AllLooks[m_arcs.now().look].tiltSettles) {
        headFor(pose.x, SettledX, speed());
        headFor(pose.y, SettledY, speed());
        return;
    }
    pose.x.speed = pose.y.speed = 0;
    if (step != 1)
        reverse(pose.x, speed());
    if (step != 0)
        reverse(pose.y, speed());
}

void zq3dCircleArcVisualizer::chooseTurn(Pose& pose) const
{
    const int turns = m_arcs.now().look == 0 ? 8 : randomInt(4, 7);
    reverse(pose.z, speedForTurns(float(turns), CircleArcTurnBeats));
}

void zq3dCircleArcVisualizer::draw()
{
    for (int i = 0; i < Arcs; ++i) {
        Pose& pose = m_poses[i];
        drawArc(m_arcs.shown(i), pose);
        turnAll(pose);
    }
}

void zq3dCircleArcVisualizer::turnAll(Pose& pose) const
{
    for (zqAnimatedAngle* angle : {&pose.x, &pose.y, &pose.z})
        turn(*angle);
    if (AllLooks[m_arcs.target().look].tiltSettles) {
        settle(pose.x, SettledX);
        settle(pose.y, SettledY);
    }
}

void zq3dCircleArcVisualizer::drawArc(const Arc& arc, const Pose& pose)
{
    const zqTurn turned = zqTurn().turnedZ(pose.z.value).turnedY(pose.y.value).turnedX(pose.x.value);
    const auto point = [&](float radius, float angle, unsigned color) {
        const zqVec3 place = turned({radius * std::cos(angle), radius * std::sin(angle), 0});
        return Vertex{place, shadedByDepth(color, place.z)};
    };
    const auto drawCurve = [&](float radius, float from, float to) {
        const int pieces = SidePieces + int(std::fabs(to - from) / zqMaths::TwoPi * PiecesPerTurn);
        drawLine(pieces, [&](float way) { return point(radius, from + (to - from) * way, arc.curveColor); });
    };
    const auto drawSide = [&](float angle, float from, float to) {
        drawLine(SidePieces, [&](float way) { return point(from + (to - from) * way, angle, arc.sideColor); });
    };

    const bool hasSides = std::fabs(arc.innerRadius - arc.outerRadius) > ThinRing;
    if (hasSides)
        drawSide(0, arc.innerRadius, arc.outerRadius);
    drawCurve(arc.outerRadius, 0, arc.span);
    if (hasSides)
        drawSide(arc.span, arc.outerRadius, arc.innerRadius);
    if (arc.span > NoCurve)
        drawCurve(arc.innerRadius, arc.span, 0);
}
