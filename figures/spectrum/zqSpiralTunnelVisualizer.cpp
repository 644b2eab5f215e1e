#include "zqSpiralTunnelVisualizer.h"

#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqMusic.h"
#include "zqTurn.h"

#include <cmath>

static constexpr float WindingFrames = 200; ///< from one end to the other
static constexpr float SpiralTunnelTightestWinding = 40; ///< radians a laser unit
static constexpr float HueSpeed = 12; ///< steps a frame
static constexpr float Radius = 0.91f;
static constexpr float Push = 0.53f; ///< by the loudness, on each axis

zqSpiralTunnelVisualizer::zqSpiralTunnelVisualizer()
{
    m_scan.cornerDwell = 0;
}

void zqSpiralTunnelVisualizer::draw()
{
    turn(m_spin);
    // Colours and winding go on in one half of a slow beat and rest in the other.
    if (m_music.tempo20.phase > 0.5f) {
        m_wound = std::fmod(m_wound + pace() / WindingFrames, 1.0f);
        m_hue = std::fmod(m_hue + HueSpeed * pace(), float(zqColorUtil::WheelSteps));
    }
    const float winding = SpiralTunnelTightestWinding * (2 * m_wound - 1);
    const float push = Push * (1 - m_music.reactor1.walkPhase);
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
