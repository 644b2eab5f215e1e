#include "zqDanceFloorVisualizer.h"

#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqMusicManager.h"
#include "zqTurn.h"

#include <cmath>

static constexpr float HalfSize = 0.14f; ///< of a dark tile
static constexpr float Jump = 0.09f; ///< by which a bright one is larger
static constexpr float CutCorner = 0.8f; ///< where a side ends, by the half size

zqDanceFloorVisualizer::zqDanceFloorVisualizer()
{
    m_fps = 60;
    m_scan.startWait = 4;
}

void zqDanceFloorVisualizer::draw()
{
    m_lights.update(*m_musicManager, seconds());
    for (int i = 0; i < Tiles; ++i)
        if (m_lights[i] > 0)
            drawTile(i);
}

/// A square that grows with its light, and a smaller one that turns out of it.
void zqDanceFloorVisualizer::drawTile(int index)
{
    const auto centre = [](int place) {
        return (float(place) + 0.5f) / Side * 2 - 1;
    };
    const zqVec3 place(centre(index / Side), centre(index % Side), 0);
    const float light = m_lights[index];
    const float hue = 360 * m_musicManager->m_hybridFlash->hue[index];
    const float size = HalfSize + Jump * light;
    drawSquare(place, size, 0, zqColorUtil::colorHSV(hue, 1, light));
    drawSquare(place, size * (0.3f + 0.4f * light), light * zqMaths::Pi / 2, zqColorUtil::colorHSV(hue, 0.6f, light));
}

/// With cut corners.
void zqDanceFloorVisualizer::drawSquare(const zqVec3& centre, float size, float turn, unsigned color)
{
    constexpr int Corners = 8;
    constexpr float X[Corners] = {-CutCorner, CutCorner, 1, 1, CutCorner, -CutCorner, -1, -1};
    const zqTurn turned = zqTurn().turnedZ(turn);
    drawLine(Corners, [&](float way) {
        const int corner = int(std::lround(way * Corners));
        const float y = X[(corner + 6) % Corners]; // the same outline, a quarter of a turn on
        return Vertex{centre + turned({X[corner % Corners], y, 0}) * size, color};
    });
}
