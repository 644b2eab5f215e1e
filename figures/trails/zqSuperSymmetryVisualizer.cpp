#include "zqSuperSymmetryVisualizer.h"

#include "SceneCamera.h"
#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqMusic.h"

static constexpr int SuperSymmetryStrides = 5;
static constexpr zqVec2 SuperSymmetryRoom = {0.9f, 0.75f}; ///< its corners just fit into the picture
static constexpr int SuperSymmetryCopies = 6;

zqSuperSymmetryVisualizer::zqSuperSymmetryVisualizer()
    : zqTrailFigure(SuperSymmetryStrides, SuperSymmetryRoom)
{
    m_is3d = true;
    m_fps = 45;
    m_stepsPerSecond = 45;
}

void zqSuperSymmetryVisualizer::draw()
{
    gatherOnBass();
    wander({0.15f * m_music.bass, 0.1f * m_music.tempo40.phase, 0.05f * m_music.high});

    const SceneCamera camera(m_renderer, SceneCamera::scaleForView(70) * 1.25f, 2.1f);
    for (int i = 0; i < int(m_trails.size()); ++i) {
        for (int copy = 0; copy < SuperSymmetryCopies; ++copy) {
            drawTrail(m_trails[i], [&](zqVec2 point, float way) {
                point.rotate(float(copy) * zqMaths::TwoPi / SuperSymmetryCopies);
                const float thirds = float(i) + way / 2; // of the colour wheel
                return Vertex{{point.x, point.y, 0}, zqColorUtil::wheel(int(zqColorUtil::WheelSteps / 3 * thirds))};
            });
        }
    }
}
