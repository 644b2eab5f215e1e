#include "zqSuperPolartryVisualizer.h"

#include "zqColorUtil.h"
#include "zqLoudness.h"
#include "zqMaths.h"
#include "zqMusic.h"
#include "zqTurn.h"

#include <cmath>

static constexpr int SuperPolartryStrides = 9;
static constexpr float Radius = 0.97f;
static constexpr zqVec2 SuperPolartryRoom = {1, 0.85f}; ///< in half radians: it reaches beyond the poles
static constexpr float TiltWithSpin = 1.0f / 60; ///< radians a frame

zqSuperPolartryVisualizer::zqSuperPolartryVisualizer()
    : zqTrailFigure(SuperPolartryStrides, SuperPolartryRoom)
{
    m_is3d = true;
}

void zqSuperPolartryVisualizer::onUpdate(zqSoundData*, float)
{
    m_level = zqMaths::normExp(zqLoudness::of(m_music).full(), 0.5f);
}

void zqSuperPolartryVisualizer::draw()
{
    constexpr float Loud = 0.8f;
    if (m_level >= Loud && m_music.rise >= 1)
        m_direction = -m_direction;
    m_spin.speed = m_direction * (0.08f + zqMaths::Pi / 9 * m_level);
    m_tilt.speed = 0.01f + m_direction * TiltWithSpin;
    turn(m_spin);
    turn(m_tilt);
    wander({0.15f * m_level, 0.1f * m_level, 0.05f * m_level});

    const zqTurn pose = zqTurn().turnedZ(m_spin.value).turnedX(m_tilt.value);
    for (int copy = 0; copy < 4; ++copy) {
        // Above and below the equator, on this side and on the other: from wherever one looks, the globe is symmetric.
        const float side = copy % 2 == 0 ? 1 : -1;
        const float back = copy / 2 == 0 ? 0 : zqMaths::Pi;
        for (int i = 0; i < int(m_trails.size()); ++i) {
            drawTrail(m_trails[i], [&](const zqVec2& point, float way) {
                const zqVec2 angles = point * 2;
                const float longitude = side * angles.x + back;
                const float latitude = side * std::fabs(angles.y); // a trail turns back at the equator
                const float ring = std::cos(latitude) * Radius;
                return Vertex{
                    pose({ring * std::cos(longitude), std::sin(latitude) * Radius, ring * std::sin(longitude)}),
                    zqColorUtil::wheel(int(zqColorUtil::WheelSteps / 3 * (float(i) + way)))};
            });
        }
    }
}
