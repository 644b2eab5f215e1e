#include "zqLotusVisualizer.h"

#include "SceneCamera.h"
#include "zqMaths.h"
#include "zqTurn.h"

#include <cmath>

namespace {

/// What the flower does, and how it goes on.
enum LotusMove
{
    Cup,
    CloseUp,
    StayCupped,
    Flatten,
    StayClosed,
    OpenUp,
    Rest,
    CupOrClose
};
struct LotusRule
{
    LotusMove next;
    float beats;
};
constexpr LotusRule LotusRules[]
    = {{StayCupped, 1}, {StayClosed, 2}, {Flatten, 2}, {Rest, 1}, {OpenUp, 4}, {Rest, 2}, {CupOrClose, 4}};

constexpr int PetalsOfRing = 3;
constexpr int PetalPieces = 40;
constexpr float PetalTip = 0.3613671f; ///< where the leaf curve comes to its point, radians
constexpr int StamenPieces = 120;

/// The outline of a leaf, from its round end at 0 to its point at x = 1 and back.
zqVec2 onLeaf(float way)
{
    const float angle = PetalTip * (1 - std::fabs(2 * way - 1));
    const float x = std::cos(angle);
    const float y = std::sin(angle);
    const float distance = x * (8 * y * y - 1);
    return {1 + distance * x, (way < 0.5f ? 1 : -1) * distance * y};
}

unsigned petalColor(float outwards)
{
    constexpr float Orange = 0.87f;
    return outwards < Orange ? zqColorUtil::mix(0xFFFF00, 0xFF3300, outwards / Orange)
                             : zqColorUtil::mix(0xFF3300, 0xFF0000, (outwards - Orange) / (1 - Orange));
}

/// Darkest just behind the middle of the flower, and palest just in front of it.
unsigned lotusLight(unsigned color, float depth)
{
    if (depth < 0)
        return zqColorUtil::shaded(color, (depth + 1) / 2.4f);
    return depth < 0.2f ? zqColorUtil::mix(color, 0xFFFFFF, depth / 2) : color;
}

} // namespace

zqLotusVisualizer::zqLotusVisualizer()
    : m_flower(this, {{&Flower::flatness, Moves}, {&Flower::closing, Moves}})
    , m_petals(this, {{&Petals::length, Sizes}, {&Petals::width, Sizes}})
    , m_lastMove(Rest)
{
    m_is3d = true;
    m_restsInSilence = true;
    for (int i = 0; i < Rings; ++i)
        m_spins[i] = {0, 0.01f, i == 1 ? 1.0f : -1.0f};
    setTriggers({{0, Spins}, {0, Sizes}, {1, Sizes}, {2, Sizes}, {0, Moves}});
    setSteps({{2, 1}, {2, 1}, {1, 2}});
}

void zqLotusVisualizer::onSilenceChanged(bool isSilent)
{
    if (isSilent)
        for (zqAnimatedAngle& spin : m_spins)
            spin.speed = 0;
}

int zqLotusVisualizer::chooseStep(int, int family, int random)
{
    if (family != Moves)
        return random;
    const LotusMove next = LotusRules[m_lastMove].next;
    return m_lastMove = next == CupOrClose ? random : next;
}

float zqLotusVisualizer::beatsForStep(int step, int anim, int family) const
{
    return family == Moves ? LotusRules[step].beats : zqVantrelVisualizer::beatsForStep(step, anim, family);
}

void zqLotusVisualizer::setupNextStepForAnimAndFamily(int anim, int family, int step)
{
    Petals& petals = m_petals.target(anim);
    if (family == Moves) {
        startMove(step);
    } else if (family == Spins) {
        for (int i = 0; i < Rings; ++i)
            m_spins[i] = {m_spins[i].value, speedForTurns(4, 16), (i == 2 ? 1 : -1) * m_spins[i].direction};
    } else if (step == 0) {
        petals.length = zqMaths::rndFloatBetweenWithInterval(0.6f, 0.8f, petals.length, 20, 60);
    } else {
        petals.width = zqMaths::rndFloatBetweenWithInterval(1.4f, 2.7f, petals.width, 40, 100);
    }
}

void zqLotusVisualizer::startMove(int move)
{
    Flower& flower = m_flower.target();
    if (move == Cup || move == Flatten)
        flower.flatness = move == Cup ? 0 : 1;
    else if (move == CloseUp || move == OpenUp)
        flower.closing = move == CloseUp ? 0.09f : 0.01f;
}

void zqLotusVisualizer::draw()
{
    const SceneCamera camera(m_renderer, 3.18f);
    for (int ring = 0; ring < Rings; ++ring)
        for (int petal = 0; petal < PetalsOfRing; ++petal)
            drawPetal(ring, petal);
    drawStamens();

    m_tumble = {m_tumble.value, speedForTurns(2, 16), m_spins[1].direction};
    m_rise = {m_rise.value, speedForTurns(5.65f, 16), m_spins[1].direction};
    for (zqAnimatedAngle* angle : {&m_spins[0], &m_spins[1], &m_spins[2], &m_tumble, &m_rise})
        turn(*angle);
}

/// A petal is cut from a sphere that stands on the flower's heart. All tilt about the middle of the flower, above it,
/// so that their feet move out round the coil.
void zqLotusVisualizer::drawPetal(int ring, int petal)
{
    const Flower flower = m_flower.shown();
    const Petals petals = m_petals.shown(ring);
    const float around = float(petal) * zqMaths::TwoPi / PetalsOfRing + float(ring) * zqMaths::Pi / 3;
    const zqTurn closed = zqTurn().turnedY(-flower.closing * float(3 * ring + 1) / 3 * zqMaths::TwoPi);
    const zqTurn turned = zqTurn()
                              .turnedZ(m_spins[ring].value + around)
                              .turnedX(m_tumble.value - zqMaths::Pi / 2)
                              .turnedZ(m_tumble.value);
    drawLine(PetalPieces, [&](float way) {
        const zqVec2 leaf = onLeaf(way);
        const float x = petals.length * leaf.x;
        const float y = petals.width * leaf.y;
        const float height = std::sqrt(1 - x * x - y * y);
        const float scale = 0.25f * float(ring + 1) * zqColorUtil::lerpF(height / 2, 1, flower.flatness);
        const zqVec3 place = turned(closed({x * scale, y * scale, 0.5f - height}));
        return Vertex{place, lotusLight(petalColor(1 - std::fabs(2 * way - 1)), place.z)};
    });
}

void zqLotusVisualizer::drawStamens()
{
    const Flower flower = m_flower.shown();
    const float radius = 0.01f * (1 + flower.flatness) * (1 + 200 * flower.closing);
    const float height = 0.2f * (1 + 12 * flower.closing);
    const float windings = 4 / (1 + 7 * flower.closing);
    const zqTurn turned = zqTurn().turnedX(m_tumble.value - zqMaths::Pi / 2).turnedZ(m_tumble.value);
    drawLine(StamenPieces, [&](float way) {
        const float down = m_rise.value + 0.2f * zqMaths::Pi * way; // from the pole
        const float around = windings * zqMaths::TwoPi * way;
        const float wide = radius * std::sin(down);
        const zqVec3 place = turned(
            {wide * std::cos(around), wide * std::sin(around), height * std::cos(down) - 0.25f + flower.closing});
        return Vertex{place, lotusLight(zqColorUtil::mix(0xFF0000, 0x6600FF, way), place.z)};
    });
}
