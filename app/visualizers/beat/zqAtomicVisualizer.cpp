#include "zqAtomicVisualizer.h"

#include "SceneCamera.h"
#include "zqMaths.h"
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
            {&Orbit::tilt, Poses}, {&Orbit::secondTilt, Poses}, {&Orbit::tail, Tails}})
{
    m_is3d = true;
    m_isFramed = true;
    m_scan.cornerDwell = 1;
    std::vector<Trigger> triggers = {{0, Layouts}};
    for (int i = 0; i < Orbits; ++i) {
        triggers.push_back({i, Poses});
        triggers.push_back({i, Tails, i == 3 || i == 5 ? 2 : 1});
        lineUp(i, Star);
        m_orbits.target(i).color = AtomicColors[i];
        m_orbits.set(m_orbits.target(i), i);
    }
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
        m_spins[orbit].electron.speed = speedForTurns(8, 16);
        m_spins[orbit].first.speed = m_spins[orbit].second.speed = speedForTurns(4, 16);
        chooseOrbit(orbit, step);
    } else {
        m_orbits.target(orbit).tail
            = zqMaths::rndFloatBetweenWithInterval(0.1f, 0.9f, m_orbits.now(orbit).tail, 10, 40);
    }
}

void zqAtomicVisualizer::chooseOrbit(int i, int step)
{
    const auto layout = Layout(m_orbits.target().layout);
    if (layout < Free) {
        lineUp(i, layout);
        return;
    }
    const Orbit& now = m_orbits.now(i);
    Orbit& target = m_orbits.target(i);
    target.width = zqMaths::rndFloatBetweenWithInterval(0.1f, 0.6f, now.width, 20, 70);
    target.height = zqMaths::rndFloatBetweenWithInterval(0.9f, 0.98f, now.height, 20, 70);
    (step == 0 ? target.tilt : target.secondTilt) += zqMaths::rndSign() * zqMaths::Pi;
    (step == 0 ? m_spins[i].first : m_spins[i].second).speed = 0;
}

/// The orbit takes its place among the others, by the short way round.
void zqAtomicVisualizer::lineUp(int i, Layout layout)
{
    struct Place
    {
        float width;
        float height;
        float tilt;
        float secondTilt;
    };
    const float part = float(i) / Orbits;
    const Place places[] = {
        {0.65f - 0.7f * part, 0.99f - 0.7f * part, 0.1f * zqMaths::Pi, 0.6f * zqMaths::Pi},
        {0.5f + part / 2, 0.1f + 0.3f * part, zqMaths::Pi / 2 * part, 0.6f * zqMaths::Pi},
        {0.995f, 0.199f, 2 * zqMaths::Pi * part, 0.6f * zqMaths::Pi + zqMaths::Pi / 2 * part},
    };
    const Place& place = places[layout];
    Orbit& now = m_orbits.now(i);
    Orbit& target = m_orbits.target(i);
    target.width = place.width;
    target.height = place.height;
    now.tilt = place.tilt + std::remainder(now.tilt - place.tilt, zqMaths::TwoPi);
    now.secondTilt = place.secondTilt + std::remainder(now.secondTilt - place.secondTilt, zqMaths::TwoPi);
    target.tilt = place.tilt;
    target.secondTilt = place.secondTilt;
}

void zqAtomicVisualizer::draw()
{
    const SceneCamera camera(m_renderer);
    for (int i = 0; i < Orbits; ++i) {
        for (zqAnimatedAngle* angle : {&m_spins[i].electron, &m_spins[i].first, &m_spins[i].second})
            turn(*angle);
        drawElectron(i);
    }
}

/// The tail, from its dark end, and the electron in one stroke.
void zqAtomicVisualizer::drawElectron(int i)
{
    const Orbit orbit = m_orbits.shown(i);
    const float place = m_spins[i].electron.value + zqMaths::TwoPi * float(i) / Orbits;
    const float tilt = m_spins[i].first.value + orbit.tilt;
    const float secondTilt = m_spins[i].second.value + orbit.secondTilt;
    const zqTurn plane = zqTurn().turnedY(tilt).turnedZ(secondTilt);
    const zqTurn tumbling = zqTurn().turnedY(4 * tilt).turnedX(4 * secondTilt);
    const float radius = 0.02f + 0.05f * orbit.tail;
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
