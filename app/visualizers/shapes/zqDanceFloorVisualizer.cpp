#include "zqDanceFloorVisualizer.h"

#include "zqColorUtil.h"
#include "zqMusicManager.h"

#include <cmath>

static constexpr float HalfSize = 0.1875f; ///< of a tile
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

/// A square with cut corners.
void zqDanceFloorVisualizer::drawTile(int index)
{
    constexpr int Corners = 8;
    constexpr float X[Corners] = {-CutCorner, CutCorner, 1, 1, CutCorner, -CutCorner, -1, -1};
    const auto centre = [](int place) {
        return (float(place) + 0.5f) / Side * 2 - 1;
    };
    const zqVec3 place(centre(index / Side), centre(index % Side), 0);
    const unsigned color = zqColorUtil::colorHSV(360 * m_musicManager->m_hybridFlash->hue[index], 1, m_lights[index]);
    drawLine(Corners, [&](float way) {
        const int corner = int(std::lround(way * Corners));
        const float y = X[(corner + 6) % Corners]; // the same outline, a quarter of a turn on
        return Vertex{place + zqVec3(X[corner % Corners], y, 0) * HalfSize, color};
    });
}
