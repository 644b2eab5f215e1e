#include "zqSymmetryVisualizer.h"

#include "zqColorUtil.h"
#include "zqMusic.h"

static constexpr int SymmetryStrides = 9;
static constexpr zqVec2 SymmetryRoom = {0.95f, 0.6f};

zqSymmetryVisualizer::zqSymmetryVisualizer()
    : zqTrailFigure(SymmetryStrides, SymmetryRoom, true)
{
    m_fps = 45;
    m_stepsPerSecond = 45;
    setPixelShader(&m_wheel);
}

void zqSymmetryVisualizer::draw()
{
    gatherOnBass();
    wander({0.4f * m_music.bass, 0.3f * m_music.tempo117.pulse, 0.2f * m_music.high});
    for (const zqWanderingTrail& trail : m_trails) {
        for (const zqVec2 side : {zqVec2(1, 1), zqVec2(1, -1), zqVec2(-1, -1), zqVec2(-1, 1)}) {
            drawTrail(trail, [&](const zqVec2& point, float way) {
                return Vertex{{point.x * side.x, point.y * side.y, 0}, zqColorUtil::shaded(0xFFFFFF, way)};
            });
        }
    }
}
