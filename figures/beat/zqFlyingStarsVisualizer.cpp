#include "zqFlyingStarsVisualizer.h"

#include "zqMaths.h"
#include "zqRandomGenerator.h"
#include "zqTurn.h"

#include <cmath>

namespace {

/// Steps of Tilts.
enum Tilt
{
    TurnAway,
    FaceViewer,
    StayFacing ///< always follows
};

constexpr float FlyingStarsTurnBeats = 16;
constexpr int Edges = 10; ///< of a star with five tips
constexpr int EdgePieces = 30;

struct Palette
{
    unsigned outline;
    std::array<unsigned, 4> lights;
};
constexpr std::array<Palette, 4> Palettes = {{
    {0xFFFF00, {0xFF6600, 0xFF00F0, 0x4E00FF, 0xFF0072}},
    {0xFF3300, {0x7200FF, 0x11F11C, 0x007EFF, 0xFF0048}},
    {0x00FF00, {0xFF8400, 0x007EFF, 0xFF00E4, 0xFF0042}},
    {0xFF00FF, {0xFFC600, 0x00FF00, 0x00FFF0, 0x6C00FF}},
}};

/// The outline from one valley round to it again.
zqVec2 outlineAt(float way, float valley, float tip)
{
    const int edge = std::min(int(way * Edges), Edges - 1);
    const auto corner = [&](int i) {
        const float angle = float(i) * 2 * zqMaths::Pi / Edges;
        return zqVec2(std::cos(angle), std::sin(angle)) * (i % 2 == 0 ? valley : tip);
    };
    const zqVec2 from = corner(edge);
    return from + (corner(edge + 1) - from) * (way * Edges - float(edge));
}

} // namespace

zqFlyingStarsVisualizer::zqFlyingStarsVisualizer()
    : m_stars(this,
        {{&Star::valley, Shapes}, {&Star::tip, Shapes}, {&Star::width, Shapes}, {&Star::sphere, Shapes},
            {&Star::light, Shapes}, {&Star::tiltX, Tilts}, {&Star::tiltY, Tilts}})
{
    m_is3d = true;
    std::vector<Trigger> triggers;
    for (int i = 0; i < Stars; ++i) {
        Star star;
        star.tiltX = star.tiltY = float(i) * zqMaths::Pi / 2;
        m_stars.set(star, i);
        m_runs[i].spin = {star.tiltX, 0.01f, i % 2 == 0 ? -1.0f : 1.0f};
        triggers.insert(triggers.end(), {{i, Shapes}, {i, Tilts}});
    }
    triggers.push_back({0, Spins}); // the last one decides how fast the stars spin
    setTriggers(triggers);
    setSteps({{1, 1}, {2, 2}, {1, 4}});
}

int zqFlyingStarsVisualizer::chooseStep(int anim, int family, int random)
{
    return family == Tilts && m_runs[anim].lastTilt == FaceViewer ? StayFacing : random;
}

void zqFlyingStarsVisualizer::setupNextStepForAnimAndFamily(int anim, int family, int step)
{
    if (family == Shapes)
        chooseShape(anim);
    else if (family == Tilts)
        tilt(anim, step);
    else
        for (Run& run : m_runs)
            run.spin = {run.spin.value, speedForTurns(3, FlyingStarsTurnBeats), -run.spin.direction};
}

void zqFlyingStarsVisualizer::chooseShape(int i)
{
    const auto change = [](float& value, float min, float max) {
        value = zqMaths::rndFloatBetweenWithInterval(min, max, value, 0, 60);
    };
    Star& target = m_stars.target(i);
    change(target.valley, 0.1f, 0.5f);
    if (i < Stars - 1)
        change(target.tip, 0.7f, 1);
    change(target.width, 0.5f, 1);
    change(target.sphere, 0.5f, 1);
    target.light = zqMaths::rndFloatBetween(0.05f, 0.18f);
    m_runs[i].speed = zqMaths::rndFloatBetween(0.017f, 0.047f);
}

void zqFlyingStarsVisualizer::tilt(int i, int step)
{
    m_runs[i].lastTilt = step;
    if (step == StayFacing)
        return;
    Star& target = m_stars.target(i);
    const int turns = step == TurnAway ? 1 : zqRandomGenerator::instance()->generate(3, 5);
    m_runs[i].spin.speed = speedForTurns(float(turns), FlyingStarsTurnBeats);
    target.tiltX
        = step == TurnAway ? zqMaths::rndFloatBetweenWithInterval(-zqMaths::Pi, zqMaths::Pi, target.tiltX, 50, 100) : 0;
    target.tiltY = step == TurnAway ? zqMaths::Pi : 0;
}

void zqFlyingStarsVisualizer::draw()
{
    for (int i = 0; i < Stars; ++i) {
        drawStar(i);
        move(m_runs[i]);
    }
}

void zqFlyingStarsVisualizer::drawStar(int i)
{
    const Star star = m_stars.shown(i);
    const zqTurn pose = zqTurn().turnedZ(m_runs[i].spin.value).turnedX(star.tiltX).turnedY(star.tiltY);
    drawLine(Edges * EdgePieces, [&](float way) {
        const zqVec2 point = outlineAt(way, star.valley, star.tip) * star.width;
        const float depth = std::sqrt(std::max(0.0f, 1 - point.x * point.x - point.y * point.y));
        return Vertex{pose(zqVec3(point.x, point.y, -depth) * star.sphere), colorAt(i, way, star.light)};
    });
}

/// A later light covers an earlier one.
unsigned zqFlyingStarsVisualizer::colorAt(int i, float way, float light) const
{
    for (int k = Lights - 1; k >= 0; --k) {
        const float behind = way - m_runs[i].places[k];
        if (behind - std::floor(behind) < light)
            return Palettes[i].lights[k];
    }
    return Palettes[i].outline;
}

void zqFlyingStarsVisualizer::move(Run& run) const
{
    turn(run.spin);
    for (int k = 0; k < Lights; ++k) {
        const float place = run.places[k] + (k < Lights / 2 ? run.speed : -run.speed) * pace();
        run.places[k] = place - std::floor(place);
    }
}
