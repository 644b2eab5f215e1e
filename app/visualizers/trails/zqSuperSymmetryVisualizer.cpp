#include "zqSuperSymmetryVisualizer.h"

#include "SceneCamera.h"
#include "zqClamp.h"
#include "zqColorUtil.h"
#include "zqMaths.h"

static constexpr int Strides = 6;
static constexpr zqVec2 Room = {0.9f, 0.75f}; ///< its corners just fit into the picture
static constexpr int Copies = 6;
static constexpr int WheelThird = 512;

zqSuperSymmetryVisualizer::zqSuperSymmetryVisualizer()
    : zqTrailFigure(Strides, Room)
{
    m_is3d = true;
    m_fps = 45;
    m_stepsPerSecond = 45;
}

void zqSuperSymmetryVisualizer::draw()
{
    wander({0.15f * m_music.bass, 0.1f * m_music.tempo40.phase, 0.05f * clamp01(m_music.high)});

    const SceneCamera camera(m_renderer, SceneCamera::scaleForView(70) * 1.25f, 2.1f);
    for (int i = 0; i < int(m_trails.size()); ++i) {
        for (int copy = 0; copy < Copies; ++copy) {
            drawLine(Pieces, [&](float way) {
                zqVec2 point = m_trails[i].at(way);
                point.rotate(float(copy) * zqMaths::TwoPi / Copies);
                return Vertex{{point.x, point.y, 0}, zqColorUtil::wheel(int(WheelThird * (float(i) + way)))};
            });
        }
    }
}
