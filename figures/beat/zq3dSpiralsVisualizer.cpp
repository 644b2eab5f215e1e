#include "zq3dSpiralsVisualizer.h"

#include "zqLineColors.h"
#include "zqMaths.h"
#include "zqRandomGenerator.h"
#include "zqTurn.h"

#include <cmath>

namespace {

struct SpiralsPalette
{
    std::array<unsigned, 4> first; ///< by spiral
    std::array<unsigned, 4> last;
};
constexpr SpiralsPalette SpiralsPalettes[] = {
    {{0xFF0000, 0xFF0066, 0xCC0000, 0xFF0000}, {0xFF0066, 0xFF9900, 0xFF3300, 0xFF0000}},
    {{0x00FF00, 0x00FF00, 0x00FF00, 0x00FF00}, {0x0066FF, 0x99FF00, 0x00FF66, 0x33FF00}},
    {{0xFF00FF, 0x0066FF, 0x0000CC, 0x3300CC}, {0x3300FF, 0x0099FF, 0x3300CC, 0x0000FF}},
    {{0xFF9900, 0xFF9900, 0x0033FF, 0x3300FF}, {0xFF0000, 0xFF3300, 0x3300FF, 0xFF0033}},
};

constexpr float FirstSpeed = 0.06f; ///< radians a frame
constexpr float ShortestSpan = 0.01f; ///< of the way from pole to pole
constexpr float LongestSpan = 0.2f;
constexpr int SpiralsPieces = 160;
constexpr float SpiralsShade = 0.8f;
constexpr auto Reactor = zqSoundEventUtil::MusicReactor;
constexpr float SpiralsLoudMusic = 0.1f;
constexpr int Wind = 0; ///< the step that changes a winding; the other one holds it

} // namespace

zq3dSpiralsVisualizer::zq3dSpiralsVisualizer()
    : m_pairs(this, {{&Pair::band, Bands}, {&Pair::speedX, Turns}, {&Pair::speedY, Turns}, {&Pair::speedZ, Turns}})
    , m_spirals(this,
          {{&Spiral::winding, Windings}, {&Spiral::span, Shapes}, {&Spiral::start, Shapes},
              {&Spiral::firstColor, Palettes}, {&Spiral::lastColor, Palettes}})
{
    m_is3d = true;
    std::vector<Trigger> triggers = {{0, Palettes, 12}};
    for (int pair = 0; pair < Pairs; ++pair)
        triggers.insert(triggers.end(), {{pair, Turns}, {pair, Bands, 2}});
    for (int i = 0; i < Spirals; ++i)
        triggers.insert(triggers.end(), {{i, Windings, 20, Reactor, SpiralsLoudMusic}, {i, Shapes}});
    setTriggers(triggers);
    setSteps({{3, 1}, {1, 2}, {2, 1}, {2, 2}, {1, 4}});
    reset();
}

void zq3dSpiralsVisualizer::reset()
{
    for (int i = 0; i < Pairs; ++i)
        m_pairs.set({0, FirstSpeed, 0, FirstSpeed}, i);
    m_poses = {};
    for (int i = 0; i < Spirals; ++i)
        m_spirals.target(i) = {};
    choosePalette(0);
    for (int i = 0; i < Spirals; ++i)
        m_spirals.set(m_spirals.target(i), i);
}

void zq3dSpiralsVisualizer::choosePalette(int palette)
{
    m_palette = palette;
    for (int i = 0; i < Spirals; ++i) {
        m_spirals.target(i).firstColor = SpiralsPalettes[palette].first[i];
        m_spirals.target(i).lastColor = SpiralsPalettes[palette].last[i];
    }
}

/// Silence stops all turns, and new music begins with new spirals.
void zq3dSpiralsVisualizer::onSilenceChanged(bool isSilent)
{
    if (!isSilent)
        reset();
    else
        for (int i = 0; i < Pairs; ++i)
            for (Pair* pair : {&m_pairs.now(i), &m_pairs.target(i)})
                *pair = {pair->band, 0, 0, 0};
}

float zq3dSpiralsVisualizer::beatsForStep(int step, int anim, int family) const
{
    constexpr float WindingSeconds = 2;
    return family == Windings && step == Wind ? WindingSeconds / durationForOneBeat()
                                              : zqVantrelVisualizer::beatsForStep(step, anim, family);
}

void zq3dSpiralsVisualizer::setupNextStepForAnimAndFamily(int anim, int family, int step)
{
    if (family == Turns) {
        if (!isSilent())
            startTurn(anim, step);
    } else if (family == Bands) {
        m_pairs.target(anim).band = 1 - m_pairs.now(anim).band;
    } else if (family == Windings) {
        if (step == Wind)
            m_spirals.target(anim).winding = zqMaths::rndFloatBetweenWithInterval(
                2 * zqMaths::Pi, 6 * zqMaths::Pi, m_spirals.now(anim).winding, 5, 30);
    } else if (family == Shapes) {
        chooseShape(anim, step);
    } else {
        choosePalette((m_palette + zqRandomGenerator::instance()->generate(1, 3)) % int(std::size(SpiralsPalettes)));
    }
}

/// The turn about the next axis ends with the step.
void zq3dSpiralsVisualizer::startTurn(int pair, int axis)
{
    constexpr float Pair::*Speeds[] = {&Pair::speedX, &Pair::speedY, &Pair::speedZ};
    Pair& target = m_pairs.target(pair);
    target.*Speeds[axis] = speedForTurns(zqRandomGenerator::instance()->generate(0, 1) ? 6 : 4, 16);
    target.*Speeds[(axis + 1) % 3] = 0;
    m_poses[pair][axis].direction = -m_poses[pair][axis].direction;
}

void zq3dSpiralsVisualizer::chooseShape(int spiral, int step)
{
    Spiral& target = m_spirals.target(spiral);
    if (step == 0)
        target.start = zqMaths::rndFloatBetweenWithInterval(0.5f, 1, target.start, 3, 30);
    else
        target.span = zqMaths::rndFloatBetweenWithInterval(ShortestSpan, LongestSpan, target.span, 3, 30);
}

void zq3dSpiralsVisualizer::draw()
{
    for (int i = 0; i < Pairs; ++i) {
        const Pair pair = m_pairs.shown(i);
        drawSpiral(2 * i, pair);
        drawSpiral(2 * i + 1, pair);
        const Pair& now = m_pairs.now(i); // speeds change at the end of a step
        const float speeds[] = {now.speedX, now.speedY, now.speedZ};
        for (int axis = 0; axis < 3; ++axis) {
            m_poses[i][axis].speed = speeds[axis];
            turn(m_poses[i][axis]);
        }
    }
}

void zq3dSpiralsVisualizer::drawSpiral(int i, const Pair& pair)
{
    const auto& pose = m_poses[i / 2];
    const zqTurn turned = zqTurn().turnedZ(pose[2].value).turnedX(pose[0].value).turnedY(pose[1].value);
    const Spiral spiral = m_spirals.shown(i);
    const float band = i % 2 == 0 ? pair.band : 1 - pair.band;
    const float top = spiral.start * band * (1 - spiral.span);
    drawLine(SpiralsPieces, [&](float way) {
        const float around = spiral.winding * way;
        const float down = zqMaths::Pi * (top + spiral.span * way); // from the pole
        zqVec3 place = turned({std::sin(down) * std::cos(around), std::sin(down) * std::sin(around), std::cos(down)});
        if (i / 2 == 1)
            std::swap(place.x, place.z);
        const unsigned color = zqColorUtil::mix(spiral.firstColor, spiral.lastColor, way);
        return Vertex{place, shadedByDepth(color, place.z, SpiralsShade)};
    });
}
