#include "zqAtomicVisualizer.h"

#include "SceneCamera.h"
#include "zqMaths.h"
#include "zqRandomGenerator.h"
#include "zqTurn.h"

#include <cmath>

namespace {

constexpr unsigned AtomicColors[] = {0x0011FF, 0x0033FF, 0x0000FF, 0x1100FF, 0x3300FF, 0xFF0011, 0xFF0033, 0xFF0000,
    0xFF1133, 0xFF3300, 0x33FF00, 0x00FF00, 0x00FF22, 0x00FF44, 0x0033DD, 0x00FF33};

constexpr int TailPieces = 60;
constexpr int PiecesPerCircle = 20;
constexpr int AtomicPieces = TailPieces + 1 + 3 * PiecesPerCircle;

/// Three circles at right angles in one stroke: once round the first, a quarter of the second, round the third, and on
/// round the second.
zqVec3 pointOfBall(float turns)
{
    const auto circle = [](float turns, const zqVec3& from, const zqVec3& over) {
        return from * std::cos(turns * zqMaths::TwoPi) + over * std::sin(turns * zqMaths::TwoPi);
    };
    const zqVec3& x = zqVec3::X_VECTOR;
    const zqVec3& y = zqVec3::Y_VECTOR;
    const zqVec3& z = zqVec3::Z_VECTOR;
    if (turns < 1)
        return circle(turns, y, x);
    if (turns > 1.25f && turns < 2.25f)
        return circle(turns - 1.25f, z, x);
    return circle(turns, y, z);
}

} // namespace

zqAtomicVisualizer::zqAtomicVisualizer()
    : m_orbits(this,
        {{&Orbit::layout, Layouts}, {&Orbit::color, Layouts}, {&Orbit::width, Poses}, {&Orbit::height, Poses},
            {&Orbit::tail, Tails}})
{
    m_is3d = true;
    m_scan.cornerDwell = 1;
    std::vector<Trigger> triggers;
    for (int i = 0; i < Orbits; ++i) {
        triggers.push_back({i, Poses});
        triggers.push_back({i, Tails, i == 3 || i == 5 ? 2 : 1});
        Motion& motion = m_motions[i];
        motion.lean = 0.05f * zqMaths::Pi / float(zqRandomGenerator::instance()->generate(1, 8));
        chooseRadii(i, Star);
        lineUp(i, Star);
        motion.tilt = {motion.restingTilt, 0, 1};
        motion.secondTilt = {motion.secondRestingTilt, 0, 1};
        m_orbits.target(i).color = AtomicColors[i];
        m_orbits.set(m_orbits.target(i), i);
    }
    triggers.push_back({0, Layouts}); // last: shapes and tilts of a beat follow the same layout
    setTriggers(std::move(triggers));
    setSteps({{6, 2}, {2, 2}, {1, 1}});
}

void zqAtomicVisualizer::setupNextStepForAnimAndFamily(int orbit, int family, int step)
{
    if (family == Layouts) {
        m_color = (m_color + 1) % int(std::size(AtomicColors));
        m_orbits.target().layout = step;
        for (int i = 0; i < Orbits; ++i)
            m_orbits.target(i).color = AtomicColors[(m_color + i) % int(std::size(AtomicColors))];
    } else if (family == Poses) {
        m_motions[orbit].electron.speed = speedForTurns(8, 16);
        m_motions[orbit].spin.speed = m_motions[orbit].secondSpin.speed = speedForTurns(4, 16);
        chooseOrbit(orbit, step);
    } else {
        m_orbits.target(orbit).tail
            = zqMaths::rndFloatBetweenWithInterval(0.1f, 0.9f, m_orbits.now(orbit).tail, 10, 40);
    }
}

void zqAtomicVisualizer::chooseOrbit(int i, int step)
{
    Motion& motion = m_motions[i];
    if (m_orbits.target().layout < Free) {
        chooseRadii(i, Layout(m_orbits.target().layout));
    } else {
        const Orbit& now = m_orbits.now(i);
        m_orbits.target(i).width = zqMaths::rndFloatBetweenWithInterval(0.1f, 0.6f, now.width, 20, 70);
        m_orbits.target(i).height = zqMaths::rndFloatBetweenWithInterval(0.9f, 0.98f, now.height, 20, 70);
    }
    if (m_orbits.now().layout < Free) {
        lineUp(i, Layout(m_orbits.now().layout));
    } else if (step == 0) {
        reverse(motion.tilt, speedForTurns(4, 16));
        motion.spin.speed = motion.secondTilt.speed = 0;
    } else {
        reverse(motion.secondTilt, speedForTurns(4, 16));
        motion.secondSpin.speed = 0;
    }
}

void zqAtomicVisualizer::chooseRadii(int i, Layout layout)
{
    const float part = float(i) / Orbits;
    const zqVec2 radii[]
        = {{0.65f - 0.7f * part, 0.99f - 0.7f * part}, {0.5f + part / 2, 0.1f + 0.3f * part}, {0.995f, 0.199f}};
    m_orbits.target(i).width = radii[layout].x;
    m_orbits.target(i).height = radii[layout].y;
}

/// The orbit takes its place among the others. It always tilts forwards.
void zqAtomicVisualizer::lineUp(int i, Layout layout)
{
    constexpr float Pi = zqMaths::Pi;
    Motion& motion = m_motions[i];
    const float part = float(i) / Orbits;
    const zqVec2 tilts[] = {{0.1f * Pi + motion.lean, 0.6f * Pi + motion.lean}, {Pi / 2 * part, 0.6f * Pi},
        {2 * Pi * part, 0.6f * Pi + Pi / 2 * part}};
    motion.restingTilt = tilts[layout].x;
    motion.secondRestingTilt = tilts[layout].y;
    const auto turnOnTo = [](zqAnimatedAngle& tilt, float target) {
        constexpr float Fastest = 0.1f; // radians a frame
        float way = zqMaths::periodIntervalKeeper(target - tilt.value, 0, zqMaths::TwoPi);
        while (way > Fastest)
            way /= 4;
        tilt.speed = way;
        tilt.direction = 1;
    };
    turnOnTo(motion.tilt, motion.restingTilt);
    turnOnTo(motion.secondTilt, motion.secondRestingTilt);
}

void zqAtomicVisualizer::draw()
{
    const SceneCamera camera(m_renderer);
    const bool isInLine = std::min(m_orbits.now().layout, m_orbits.target().layout) < Free;
    for (int i = 0; i < Orbits; ++i) {
        Motion& motion = m_motions[i];
        for (zqAnimatedAngle* angle :
            {&motion.electron, &motion.tilt, &motion.secondTilt, &motion.spin, &motion.secondSpin})
            turn(*angle);
        if (isInLine) {
            hold(motion.tilt, motion.restingTilt);
            hold(motion.secondTilt, motion.secondRestingTilt);
        }
        drawElectron(i);
    }
}

void zqAtomicVisualizer::hold(zqAnimatedAngle& tilt, float target)
{
    constexpr float Near = 0.3f;
    if (std::fabs(tilt.value - target) < Near)
        tilt = {target, 0, tilt.direction};
}

/// The tail, from its dark end, and the electron in one stroke.
void zqAtomicVisualizer::drawElectron(int i)
{
    const Orbit orbit = m_orbits.shown(i);
    const Motion& motion = m_motions[i];
    const float place = motion.electron.value;
    const float tilt = motion.spin.value + motion.tilt.value;
    const float secondTilt = motion.secondSpin.value + motion.secondTilt.value;
    const zqTurn plane = zqTurn().turnedY(tilt).turnedZ(secondTilt);
    const zqTurn tumbling = zqTurn().turnedY(4 * tilt).turnedX(4 * secondTilt);
    const float radius = (orbit.width + orbit.height) * orbit.tail * 0.05f;
    const auto pointOfOrbit = [&](float angle) {
        return zqVec3(orbit.width * std::cos(angle), orbit.height * std::sin(angle), 0);
    };
    drawLine(AtomicPieces, [&](float way) {
        const float piece = way * AtomicPieces;
        const float age = std::max(0.0f, 1 - piece / TailPieces);
        zqVec3 point = pointOfOrbit(place - age * orbit.tail * zqMaths::TwoPi);
        if (piece > TailPieces + 0.5f)
            point = point + tumbling(pointOfBall((piece - TailPieces - 1) / PiecesPerCircle)) * radius;
        point = plane(point);
        const float light = zqMaths::normLog(std::clamp((point.z + 1) / 2, 0.0f, 1.0f), 1.2f);
        return Vertex{point, zqColorUtil::shaded(orbit.color, 1 - light * (1 - zqMaths::normExp(age, 2)))};
    });
}
