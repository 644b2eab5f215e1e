#include "zq3dCubeVisualizer.h"

#include "SceneCamera.h"
#include "zqClamp.h"
#include "zqColorUtil.h"
#include "zqSoundData.h"

#include <cmath>

static constexpr int Bands = 16;
static constexpr double Pi = M_PI;

zq3dCubeVisualizer::zq3dCubeVisualizer()
{
    m_is3d = true;
    m_scan.startWait = 4;
    m_scan.isOrdered = false;
    setPixelShader(&m_wheel);
}

void zq3dCubeVisualizer::onUpdate(zqSoundData* sound, float)
{
    m_power = 0;
    for (int i = 0; i < Bands; ++i)
        m_power += sound->powerAt(i, Bands) / Bands;
}

void zq3dCubeVisualizer::draw()
{
    constexpr float LevelOfPower = 2.25f;
    m_seconds += seconds();
    const float level = LevelOfPower * m_level.update(m_power, seconds()); // 2.25 at most

    const SceneCamera camera(m_renderer, SceneCamera::scaleForView(60), 2.1f);
    const float big = 0.55f + 0.05f * level;
    const zqTurn frame = tumbled(1);
    drawCube([&](const zqVec3& corner) { return frame(corner * big); }, 0xFFFFFF);

    const float inner = big * big;
    const float small = (0.2f + 0.3f * level) * inner;
    const float orbit = std::sin(angle(0.6)) * inner;
    const unsigned color = zqColorUtil::colorHSV(0, 0, clamp01((60 + 190 * level) / 255));
    for (const int side : {1, -1}) {
        const float around = angle(1);
        const zqVec3 place = zqVec3(std::sin(around), std::cos(around), std::sin(around)) * (orbit * float(side));
        const zqTurn turned = tumbled(side > 0 ? 1.9 : -1.5);
        drawCube([&](const zqVec3& corner) { return frame(place + turned(corner) * small); }, color);
    }
}

/// Radians, of an angle with so many a second.
float zq3dCubeVisualizer::angle(double speed) const
{
    return float(std::remainder(speed * m_seconds, 2 * Pi));
}

zqTurn zq3dCubeVisualizer::tumbled(double speed) const
{
    return zqTurn()
        .turnedX(angle(speed * Pi * 0.73 / 3))
        .turnedY(angle(speed * Pi * 0.8 / 3))
        .turnedZ(angle(speed * Pi * 0.1 / 3));
}

/// The near and the far face, and the edges between them.
template <class Placed> void zq3dCubeVisualizer::drawCube(Placed placed, unsigned color)
{
    const auto corner = [&](float x, float y, float z) {
        return Vertex{placed(zqVec3(x, y, z)), color};
    };
    const auto cornerOfFace = [&](int i, float z) {
        return corner(i == 1 || i == 2 ? 1 : -1, i & 2 ? 1 : -1, z);
    };
    for (const float z : {-1.0f, 1.0f})
        drawLine(4, [&](float way) { return cornerOfFace(int(4 * way) % 4, z); });
    for (int i = 0; i < 4; ++i)
        drawLine(1, [&](float way) { return cornerOfFace(i, i % 2 == 0 ? 2 * way - 1 : 1 - 2 * way); });
}
