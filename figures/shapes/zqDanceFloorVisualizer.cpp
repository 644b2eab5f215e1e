#include "zqDanceFloorVisualizer.h"

#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqMusic.h"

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
    m_lights.update(m_music, seconds());
    for (int i = 0; i < Tiles; ++i)
        if (m_lights[i] > 0)
            drawTile(i);
}

/// A square with cut corners. Its first side is drawn twice: in each quarter of the floor it is another one.
void zqDanceFloorVisualizer::drawTile(int index)
{
    constexpr int Ends = 10; // of five sides
    const int row = index / Side;
    const int column = index % Side;
    const int firstSide = row < Side / 2 ? (column < Side / 2 ? 0 : 1) : (column < Side / 2 ? 3 : 2);
    const auto centre = [](int place) {
        return (float(place) + 0.5f) / Side * 2 - 1;
    };
    const zqHybridFlash& flash = *m_music.flashes;
    const unsigned color = zqColorUtil::colorHSV(360 * flash.hue[index], flash.saturation[index], m_lights[index]);
    drawLine(Ends - 1, [&](float way) {
        const int end = int(std::lround(way * (Ends - 1)));
        zqVec2 point(end % 2 == 0 ? -CutCorner : CutCorner, 1); // of the upper side
        point.rotate(-zqMaths::Pi / 2 * float(firstSide + end / 2));
        return Vertex{zqVec3(centre(row) + point.x * HalfSize, centre(column) + point.y * HalfSize, 0), color};
    });
}
