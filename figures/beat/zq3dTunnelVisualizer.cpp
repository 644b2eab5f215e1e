#include "zq3dTunnelVisualizer.h"

#include "SceneCamera.h"
#include "zqFollow.h"
#include "zqLoudness.h"
#include "zqMaths.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float TunnelPassBeats = 1.6f; ///< from the far end to the viewer
/// In a frame, of the way from one ring to the next: near half of it, they seem to flicker and not to fly.
constexpr float LongestLeap = 0.4f;
constexpr float MinWidth = 0.3f;
constexpr float MinHeight = 0.21f;
constexpr float MaxSize = 1.999f;
constexpr float FullSize = 1.99f; ///< of the side that no step chooses: it may still grow
constexpr float TunnelMinDepth = 0.4f;
constexpr float TunnelMaxDepth = 1.5f;
constexpr float RiseSeconds = 0.05f; ///< of the level; raw, the colours tremble
constexpr float FallSeconds = 0.15f;
constexpr unsigned Unlit = 0x444444;

unsigned levelColor(float level)
{
    return level < 0.1f ? 0x0000FF : level < 0.3f ? 0x00FF00 : level < 0.6f ? 0xFF9900 : 0xFF0000;
}

} // namespace

zq3dTunnelVisualizer::zq3dTunnelVisualizer()
    : m_tunnel(this, {{&Tunnel::depth, Depth}})
{
    m_is3d = true;
    m_fps = 60; // with half of them each frame would seem to stand where the one before it stood
    setTriggers({{0, Bends}, {0, Sizes, 16}, {0, Depth}});
    setSteps({{2, 1}, {2, 6}, {2, 4}});
}

void zq3dTunnelVisualizer::onUpdate(zqSoundData* soundData, float seconds)
{
    zqVantrelVisualizer::onUpdate(soundData, seconds);
    const float level = zqMaths::normExp(zqLoudness::of(m_music).full(), 0.8333333f);
    follow(m_level, level, seconds, level > m_level ? RiseSeconds : FallSeconds);
}

void zq3dTunnelVisualizer::setupNextStepForAnimAndFamily(int, int family, int step)
{
    if (family == Bends)
        m_path.swing(step == 0, speedForTurns(4, 16));
    else if (family == Sizes)
        chooseSize(step == 0);
    else if (step == 0)
        m_tunnel.target().depth
            = zqMaths::rndFloatBetweenWithInterval(TunnelMinDepth, TunnelMaxDepth, m_tunnel.now().depth, 40, 50);
}

void zq3dTunnelVisualizer::chooseSize(bool isWidth)
{
    if (isWidth)
        m_newSize = {zqMaths::rndFloatBetweenWithInterval(MinWidth, MaxSize, m_newSize.width, 60, 90), FullSize};
    else
        m_newSize = {FullSize, zqMaths::rndFloatBetweenWithInterval(MinHeight, MaxSize, m_newSize.height, 60, 90)};
}

void zq3dTunnelVisualizer::draw()
{
    const SceneCamera camera(m_renderer);
    turn(m_path.bendX);
    turn(m_path.bendY);
    m_path.depth = m_tunnel.shown().depth;
    m_flight.move(
        std::min(seconds() / (TunnelPassBeats * durationForOneBeat()), LongestLeap / zqFlight::Rings), m_path);
    for (size_t i = 0; i < m_sizes.size(); ++i) {
        if (m_flight.rings[i].isNew)
            m_sizes[i] = m_newSize;
        drawFrame(m_flight.rings[i], m_sizes[i]);
    }
}

/// Once round in one stroke. The uprights are lit as high as the level, the other sides at their ends and in the
/// middle.
void zq3dTunnelVisualizer::drawFrame(const zqFlight::Ring& ring, const Size& size)
{
    struct Mark
    {
        float x; ///< -1 to 1
        float y;
        bool isLit; ///< on the way to here
    };
    const float top = 2 * m_level - 1;
    const Mark marks[] = {{-1, -1, false}, {-0.8f, -1, true}, {-0.1f, -1, false}, {0.1f, -1, true}, {0.8f, -1, false},
        {1, -1, true}, {1, top, true}, {1, 1, false}, {0.8f, 1, true}, {0.1f, 1, false}, {-0.1f, 1, true},
        {-0.8f, 1, false}, {-1, 1, true}, {-1, top, false}, {-1, -1, true}};
    const unsigned lit = levelColor(m_level);
    constexpr int Pieces = int(std::size(marks)) - 1;
    drawLine(Pieces, [&](float way) {
        const Mark& mark = marks[std::lround(way * Pieces)];
        const zqVec3 place = ring(mark.x * size.width / 2, mark.y * size.height / 2);
        return Vertex{place, ring.lit(mark.isLit ? lit : Unlit, place)};
    });
}
