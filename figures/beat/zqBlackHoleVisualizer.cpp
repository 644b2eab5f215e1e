#include "zqBlackHoleVisualizer.h"

#include "SceneCamera.h"
#include "zqMaths.h"
#include "zqRandomGenerator.h"

#include <cmath>

namespace {

struct BlackHolePalette
{
    unsigned ring;
    unsigned band;
    unsigned firstRays;
    unsigned secondRays;
};
constexpr BlackHolePalette BlackHolePalettes[] = {
    {0x0000FF, 0x0066FF, 0xFFFF00, 0xFFCC00},
    {0xFFFF00, 0xFF9900, 0xFFCC00, 0xCCFF00},
    {0xFF00FF, 0xFF66FF, 0xFFFFFF, 0x0066FF},
};

/// A part of the ring in another colour. The darker the rest, the brighter the band.
struct Band
{
    float shade; ///< of the rest
    float from; ///< places on the ring, 0 to 1
    float to;
};
constexpr Band AllBands[] = {{1, 0, 0.25f}, {0.8f, 0.25f, 0.5f}, {0.6f, 0.5f, 0.75f}, {0.4f, 0.75f, 1},
    {0.6f, 0.65f, 0.85f}, {0.8f, 0.15f, 0.35f}};

constexpr float BlackHolePassBeats = 3.2f; ///< from the far end to the viewer
constexpr float WideRadius = 0.999f;
constexpr float NarrowRadius = 0.6f;
constexpr float BlackHoleMinDepth = 0.04f;
constexpr float BlackHoleMaxDepth = 1;
constexpr int MostRays = 4;
constexpr float MarkLength = 0.05f; ///< of the two white marks, by the ring
constexpr int BlackHolePieces = 120;

} // namespace

zqBlackHoleVisualizer::zqBlackHoleVisualizer()
    : m_hole(this, {{&Hole::palette, Bands}, {&Hole::width, Shapes}, {&Hole::height, Shapes}, {&Hole::depth, Depth}})
{
    m_is3d = true;
    setTriggers({{0, Bands}, {0, Palettes, 16}, {0, Bends}, {0, Shapes}, {0, Depth}, {0, Rays}});
    setSteps({{int(std::size(AllBands)), 2}, {1, 16}, {2, 1}, {2, 1}, {2, 4}, {1, 1}});
}

void zqBlackHoleVisualizer::setupNextStepForAnimAndFamily(int, int family, int step)
{
    const Hole& now = m_hole.now();
    Hole& target = m_hole.target();
    const auto squeezed = [](float radius) {
        return radius == NarrowRadius ? WideRadius : NarrowRadius;
    };
    if (family == Bands) {
        m_band = step;
    } else if (family == Palettes) {
        target.palette = (now.palette + 1) % int(std::size(BlackHolePalettes));
    } else if (family == Bends) {
        m_path.swing(step == 0, speedForTurns(4, 16));
    } else if (family == Shapes) {
        target.width = step == 0 ? squeezed(now.width) : WideRadius;
        target.height = step == 1 ? squeezed(now.height) : WideRadius;
    } else if (family == Depth && step == 0) {
        target.depth = zqMaths::rndFloatBetweenWithInterval(BlackHoleMinDepth, BlackHoleMaxDepth, now.depth, 40, 50);
    } else if (family == Depth) {
        m_rays = zqRandomGenerator::instance()->generate(1, MostRays);
    } else if (family == Rays) {
        turnRays();
    }
}

/// The two colours run against each other.
void zqBlackHoleVisualizer::turnRays()
{
    m_firstRays.speed = m_secondRays.speed = speedForTurns(8, 16);
    m_secondRays.direction = m_firstRays.direction;
    m_firstRays.direction = -m_firstRays.direction;
}

void zqBlackHoleVisualizer::draw()
{
    const SceneCamera camera(m_renderer);
    const Hole hole = m_hole.shown();
    for (zqAnimatedAngle* angle : {&m_firstRays, &m_secondRays, &m_path.bendX, &m_path.bendY})
        turn(*angle);
    m_path.depth = hole.depth;
    m_flight.move(seconds() / (BlackHolePassBeats * durationForOneBeat()), m_path);
    for (size_t i = 0; i < m_looks.size(); ++i) {
        const zqFlight::Ring& ring = m_flight.rings[i];
        if (ring.isNew)
            m_looks[i] = {m_band, hole.palette};
        drawLine(BlackHolePieces, [&](float way) {
            const float angle = way * zqMaths::TwoPi;
            const zqVec3 place = ring(hole.width * std::cos(angle), hole.height * std::sin(angle));
            return Vertex{place, ring.lit(colorAt(way, m_looks[i]), place)};
        });
    }
}

unsigned zqBlackHoleVisualizer::colorAt(float place, const Look& look) const
{
    const auto isOnRay = [&](const zqAnimatedAngle& rays) {
        const float halfWidth = float(MostRays + 1 - m_rays) / 10;
        const float way = std::remainder(place * zqMaths::TwoPi - rays.value, zqMaths::TwoPi / float(m_rays));
        return std::fabs(way) < halfWidth;
    };
    const BlackHolePalette& palette = BlackHolePalettes[look.palette];
    const Band& band = AllBands[look.band];
    if (place < MarkLength || (place > 0.5f - MarkLength && place < 0.5f))
        return 0xFFFFFF;
    if (isOnRay(m_secondRays))
        return palette.secondRays;
    if (isOnRay(m_firstRays))
        return palette.firstRays;
    const bool isOnBand = place >= band.from && place <= band.to;
    return isOnBand ? zqColorUtil::shaded(palette.band, 1 - band.shade) : zqColorUtil::shaded(palette.ring, band.shade);
}
