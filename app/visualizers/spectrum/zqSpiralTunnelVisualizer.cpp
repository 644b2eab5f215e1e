#include "zqSpiralTunnelVisualizer.h"

#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqTurn.h"

#include <algorithm>
#include <cmath>

static constexpr float HueSpeed = 12; ///< steps a frame
static constexpr float WindingSpeed = 0.006f; ///< radians a frame
static constexpr float SpiralTunnelTightestWinding = 40; ///< radians from the middle to the edge
static constexpr float Radius = 0.8f;
static constexpr float Push = 0.53f; ///< by the loudness, on each axis

zqSpiralTunnelVisualizer::zqSpiralTunnelVisualizer()
{
    m_scan.cornerDwell = 0;
}

void zqSpiralTunnelVisualizer::draw()
{
    // Colours and winding hurry through one half of a slow beat and linger in the other.
    const float hurry = 0.5f - 0.4f * std::cos(zqMaths::TwoPi * m_music.tempo20.phase);
    m_winding.speed = WindingSpeed * hurry;
    turn(m_winding);
    turn(m_spin);
    m_hue = std::fmod(m_hue + HueSpeed * hurry * pace(), float(zqColorUtil::WheelSteps));

    // Unwound it is no tunnel: it winds up the other way at once.
    const float wound = std::cos(m_winding.value);
    const float winding = -SpiralTunnelTightestWinding * std::copysign(std::pow(std::fabs(wound), 0.25f), wound);
    const float push = Push * (0.5f + 0.5f * std::cos(zqMaths::TwoPi * m_music.reactor1.walkPhase));
    const zqTurn spun = zqTurn().turnedZ(m_spin.value);
    drawLine(zqRankHistory::Blocks - 1, [&](float way) {
        const int age = int(std::lround(way * (zqRankHistory::Blocks - 1)));
        const float radius = Radius * way;
        const float angle = winding * radius;
        const float aside = push * m_history[age];
        return Vertex{spun({radius * std::cos(angle) + aside, radius * std::sin(angle) + aside, 0}),
            zqColorUtil::wheel(int(way * zqColorUtil::WheelSteps + m_hue))};
    });
}
