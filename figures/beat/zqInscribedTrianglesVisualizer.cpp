#include "zqInscribedTrianglesVisualizer.h"

#include "zqLineColors.h"
#include "zqMaths.h"
#include "zqPointRate.h"
#include "zqRandomGenerator.h"
#include "zqTurn.h"

#include <cmath>

namespace {

constexpr float TrianglesTurnBeats = 16;
constexpr float LightLength = 0.2f; ///< of the circle
constexpr int LightPieces = 30;

zqVec3 onCircle(float turns)
{
    return {std::cos(zqMaths::TwoPi * turns), std::sin(zqMaths::TwoPi * turns), 0};
}

/// Each triangle begins in a plane of its own.
zqTurn planeOf(int i)
{
    return i == 0 ? zqTurn() : i == 1 ? zqTurn().turnedX(zqMaths::Pi / 2) : zqTurn().turnedY(zqMaths::Pi / 2);
}

} // namespace

zqInscribedTrianglesVisualizer::zqInscribedTrianglesVisualizer()
    : m_corners(this, {{&Corners::second, Shapes}, {&Corners::third, Shapes}})
{
    m_is3d = true;
    m_rate = zqSlowPointRate;
    m_scan.cornerDwell = 6;
    for (int i = 0; i < Triangles; ++i) {
        const float start = float(i) * zqMaths::Pi / 2;
        m_poses[i]
            = {{start, 0.02f, 1}, {start, 0.02f, 1}, {start, 0.01f, i == 1 ? 1.0f : -1.0f}, 0, FourteenColors[0]};
    }
    setTriggers({{0, Shapes}, {1, Shapes}, {2, Shapes}, {0, Turns}, {0, Colors}, {0, Swings}});
    setSteps({{3, 2}, {3, 1}, {1, 1}, {1, 1}});
}

void zqInscribedTrianglesVisualizer::onSilenceChanged(bool isSilent)
{
    if (isSilent)
        for (Pose& pose : m_poses)
            pose.x.speed = pose.y.speed = pose.z.speed = 0;
}

void zqInscribedTrianglesVisualizer::setupNextStepForAnimAndFamily(int anim, int family, int step)
{
    if (family == Shapes) {
        chooseCorners(anim, step);
    } else if (family == Turns) {
        if (!isSilent())
            chooseTurns(step);
    } else if (family == Colors) {
        const int first = zqRandomGenerator::instance()->generate(0, 12);
        for (int i = 0; i < Triangles; ++i)
            m_poses[i].color = FourteenColors[(first + i) % FourteenColors.size()];
    } else {
        m_areSwungOut = !m_areSwungOut;
    }
}

void zqInscribedTrianglesVisualizer::chooseCorners(int i, int step)
{
    Corners& target = m_corners.target(i);
    if (step == 0)
        target.second = zqMaths::rndFloatBetweenWithInterval(0.2f, 2.0f / 3, target.second, 20, 40);
    else if (step == 1)
        target.third = zqMaths::rndFloatBetweenWithInterval(1.1f * target.second, 0.8f, target.third, 20, 40);
    else
        target = Corners();
}

void zqInscribedTrianglesVisualizer::chooseTurns(int step)
{
    for (Pose& pose : m_poses) {
        pose.z = {pose.z.value, speedForTurns(4, TrianglesTurnBeats), -pose.z.direction};
        zqAnimatedAngle& quick = step == 1 ? pose.y : pose.x;
        zqAnimatedAngle& slow = step == 1 ? pose.x : pose.y;
        quick = {quick.value, speedForTurns(8, TrianglesTurnBeats), -quick.direction};
        slow.speed /= 4;
    }
}

void zqInscribedTrianglesVisualizer::draw()
{
    for (int i = 0; i < Triangles; ++i) {
        drawTriangle(i);
        drawLight(i);
        move(m_poses[i]);
    }
}

void zqInscribedTrianglesVisualizer::drawTriangle(int i)
{
    const Pose& pose = m_poses[i];
    const Corners corners = m_corners.shown(i);
    const zqTurn turned = planeOf(i).turnedZ(pose.z.value).turnedX(pose.x.value).turnedY(pose.y.value);
    const float places[] = {0, corners.second, corners.third, 1};
    drawLine(Triangles, [&](float way) {
        return Vertex{turned(onCircle(places[std::lround(way * Triangles)])), pose.color};
    });
}

/// Swung out, a circle turns by the same angles about other axes.
void zqInscribedTrianglesVisualizer::drawLight(int i)
{
    const Pose& pose = m_poses[i];
    const zqTurn turned = m_areSwungOut ? planeOf(i).turnedZ(pose.x.value).turnedY(pose.z.value).turnedX(pose.y.value)
                                        : planeOf(i).turnedZ(pose.z.value).turnedX(pose.x.value).turnedY(pose.y.value);
    drawLine(LightPieces, [&](float way) {
        const zqVec3 place = turned(onCircle(pose.light + LightLength * way));
        return Vertex{place, shadedByDepth(pose.color, place.z, 1)};
    });
}

void zqInscribedTrianglesVisualizer::move(Pose& pose) const
{
    for (zqAnimatedAngle* angle : {&pose.x, &pose.y, &pose.z}) {
        turn(*angle);
        pose.light += 0.3f * angle->speed * pace();
    }
    pose.light -= std::floor(pose.light);
}
