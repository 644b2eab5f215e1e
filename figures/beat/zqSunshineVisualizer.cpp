#include "zqSunshineVisualizer.h"

#include "zqMaths.h"
#include "zqRandomGenerator.h"

#include <cmath>

namespace {

struct SunshinePalette
{
    unsigned inner;
    unsigned outer;
    unsigned wideRing;
    unsigned narrowRing;
    unsigned flash;
};
constexpr SunshinePalette SunshinePalettes[] = {
    {0xFF0000, 0xFFFF00, 0xFFFF00, 0xFFFF00, 0xFFFF00},
    {0x0000FF, 0xFF00FF, 0xDD00FF, 0x6600FF, 0x0099FF},
    {0x0099FF, 0x0000FF, 0x6600FF, 0x00FFFF, 0x00FFFF},
    {0xFFFF00, 0xFF0000, 0xFF0000, 0xFF3300, 0xFF0033},
};

constexpr int BothEdgesAlike = 2; ///< a step that gives the second edge what the first one has
constexpr int Rays = 9;
constexpr int PiecesPerEdge = 36;
constexpr float HalfRay = zqMaths::Pi / Rays; ///< radians, as seen from the middle
constexpr float Rise = 0.55f; ///< of the way along an edge, in which its wave reaches its height

constexpr float MinMiddle = 0.05f;
constexpr float MaxMiddle = 0.55f;

} // namespace

zqSunshineVisualizer::zqSunshineVisualizer()
    : m_sun(this,
        {{&Sun::innerColor, Colors}, {&Sun::outerColor, Colors}, {&Sun::middle, Shapes}, {&Sun::wideRing, WideRing},
            {&Sun::narrowRing, NarrowRing}})
    , m_edges(this, {{&Edge::height, Heights}, {&Edge::waves, Waves}, {&Edge::speed, Speeds}, {&Edge::own, Shapes}})
{
    m_restsInSilence = true;
    reset();
    setTriggers({{0, Turns}, {0, Colors, 4}, {0, Speeds}, {0, Waves}, {0, Shapes, 2}, {0, Heights}, {0, WideRing},
        {0, NarrowRing}});
    setSteps({{1, 4}, {2, 1}, {3, 1}, {3, 2}, {4, 1}, {3, 1}, {1, 2}, {1, 2}});
}

/// Music begins with the sun that everybody knows.
void zqSunshineVisualizer::onSilenceChanged(bool isSilent)
{
    if (!isSilent)
        reset();
}

void zqSunshineVisualizer::reset()
{
    m_sun.set({});
    m_edges.set({}, 0);
    m_edges.set({0.15f, 0, 0, 1}, 1);
    m_palette = 0;
}

float zqSunshineVisualizer::beatsForStep(int step, int anim, int family) const
{
    if (family == Turns)
        return float(zqRandomGenerator::instance()->generate(4, 13));
    if (family == Colors && step == 0)
        return 0.5f;
    return zqVantrelVisualizer::beatsForStep(step, anim, family);
}

void zqSunshineVisualizer::setupNextStepForAnimAndFamily(int, int family, int step)
{
    Sun& sun = m_sun.target();
    if (family == Turns) {
        m_turn = {m_turn.value, speedForTurns(2, 16), -m_turn.direction};
    } else if (family == Colors) {
        m_isFlashing = step == 1;
        if (!m_isFlashing)
            changeColors();
    } else if (family == Speeds) {
        changeEdge(step, &Edge::speed, speedForTurns(1, 1));
    } else if (family == Waves) {
        changeEdge(step, &Edge::waves, 0.01f, 3);
    } else if (family == Heights) {
        changeEdge(step, &Edge::height, 0.07f, 0.3f);
    } else if (family == Shapes && (step == 0 || step == 1)) {
        const float max = step == 0 ? MaxMiddle : MaxMiddle / 2;
        sun.middle = zqMaths::rndFloatBetweenWithInterval(MinMiddle, max, m_sun.now().middle, 50, 100);
    } else if (family == Shapes) {
        float& own = m_edges.target(step - 2).own;
        own = zqMaths::rndFloatBetweenWithInterval(0, 1, own, 50, 100);
    } else {
        float& ring = family == WideRing ? sun.wideRing : sun.narrowRing;
        ring = ring == 0 ? 1 : 0;
    }
}

void zqSunshineVisualizer::endOfAnimation(int, int family)
{
    if (family == Turns)
        m_turn.speed = IdleSpeed;
}

void zqSunshineVisualizer::changeColors()
{
    constexpr int Palettes = int(std::size(SunshinePalettes));
    m_palette = (m_palette + zqRandomGenerator::instance()->generate(1, Palettes - 1)) % Palettes;
    m_sun.target().innerColor = SunshinePalettes[m_palette].inner;
    m_sun.target().outerColor = SunshinePalettes[m_palette].outer;
}

void zqSunshineVisualizer::changeEdge(int step, float Edge::*field, float value)
{
    if (step == BothEdgesAlike)
        m_edges.target(1).*field = m_edges.target(0).*field;
    else
        m_edges.target(step).*field = value;
}

void zqSunshineVisualizer::changeEdge(int step, float Edge::*field, float min, float max)
{
    const float now = m_edges.now(step % 2).*field;
    changeEdge(step, field, zqMaths::rndFloatBetweenWithInterval(min, max, now, 0, 100));
}

void zqSunshineVisualizer::draw()
{
    const Sun sun = m_sun.shown();
    const std::array<Edge, 2> edges = {m_edges.shown(0), m_edges.shown(1)};
    turn(m_turn);
    for (int i = 0; i < 2; ++i) {
        m_phases[i].speed = edges[i].speed;
        turn(m_phases[i]);
    }

    const auto heightAt = [&](int i, float way) {
        const Edge& edge = edges[i];
        const Edge& other = edges[1 - i];
        const float run = std::sin(zqMaths::TwoPi * edge.waves * way + m_phases[i].value) * edge.height;
        const float sway = std::cos(m_phases[1 - i].value) * other.height;
        const float room = (1 - way) * std::min(1.0f, way / Rise); // none at the ends
        return zqColorUtil::lerpF(sway, run, edge.own) * room * (1 - calm());
    };
    drawLine(2 * Rays * PiecesPerEdge, [&](float round) {
        const float place = round * 2 * Rays;
        const int edge = std::min(int(place), 2 * Rays - 1);
        const bool isFirst = edge % 2 == 0;
        const float way = isFirst ? place - float(edge) : float(edge + 1) - place; // from the middle to the tip

        const zqVec2 base(sun.middle * std::cos(HalfRay), sun.middle * std::sin(isFirst ? -HalfRay : HalfRay));
        const zqVec2 toTip = zqVec2(1, 0) - base;
        const zqVec2 aside = zqVec2(-toTip.y, toTip.x).normalize();
        zqVec2 point = base + toTip * way + aside * heightAt(edge % 2, way);
        const float radius = point.magnitude();
        const int ray = edge / 2;
        point.rotate(m_turn.value + float(ray) * 2 * HalfRay);
        return Vertex{{point.x, point.y, 0}, colorAt(sun, radius, way)};
    });
}

unsigned zqSunshineVisualizer::colorAt(const Sun& sun, float radius, float way) const
{
    constexpr float WideRingWidth = 0.08f;
    constexpr float NarrowRingWidth = 0.04f;
    constexpr float FlashWidth = 0.05f;
    const SunshinePalette& palette = SunshinePalettes[m_palette];
    if (m_isFlashing && isStepRunning(0, Colors) && std::fabs(radius - stepProgress(0, Colors)) < FlashWidth)
        return palette.flash;
    if (std::fabs(radius - sun.wideRing) < WideRingWidth)
        return palette.wideRing;
    if (std::fabs(radius - sun.narrowRing) < NarrowRingWidth)
        return palette.narrowRing;
    return zqColorUtil::mix(sun.innerColor, sun.outerColor, way);
}
