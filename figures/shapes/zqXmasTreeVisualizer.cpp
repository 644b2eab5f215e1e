#include "zqXmasTreeVisualizer.h"

#include "zqColorUtil.h"
#include "zqMaths.h"

#include <algorithm>
#include <cmath>
#include <numeric>

static constexpr int Rings = 24;
static constexpr float TwistSpeed = 0.5f; ///< radians a frame
static constexpr float WholeTwist = Rings * zqMaths::TwoPi; ///< a turn from ring to ring: the same as none
static constexpr int XmasTreeCorners = 10;
static constexpr float XmasTreeTurn = zqMaths::TwoPi * 10 / 9.5f; ///< of a ring's line: its ends cross
static constexpr float SmallestRing = 0.07f; ///< or they would be bright spots in silence

zqXmasTreeVisualizer::zqXmasTreeVisualizer()
{
    m_is3d = true;
    m_isFramed = true;
    m_scan.startWait = 4;
    m_scan.cornerDwell = 0;
}

void zqXmasTreeVisualizer::draw()
{
    turn(m_twinkle);
    turn(m_hue);
    m_twist = std::fmod(m_twist + TwistSpeed * pace(), WholeTwist);
    const auto levels = zqLoudness::of(m_music).levels;
    const float loudness = std::accumulate(levels.begin(), levels.end(), 0.0f) / float(levels.size());
    const float size = std::max(SmallestRing, 0.2f * zqMaths::normExp(m_level.update(loudness, seconds()), 0.5f));
    for (int i = 0; i < Rings; ++i) {
        const float down = float(i) / Rings;
        const float radius = 0.75f * down;
        const zqVec3 centre(radius * std::cos(m_twist * down), 0.8f - 1.8f * down, radius * std::sin(m_twist * down));
        const int hue = int((down + m_hue.value / zqMaths::TwoPi) * zqColorUtil::WheelSteps);
        drawStar(centre, size, zqColorUtil::wheel(hue));
    }
}

void zqXmasTreeVisualizer::drawStar(const zqVec3& centre, float size, unsigned color)
{
    drawLine(XmasTreeCorners, [&](float way) {
        const int corner = int(std::lround(way * XmasTreeCorners));
        const float angle = way * XmasTreeTurn + m_twinkle.value;
        const float radius = size * (corner % 2 == 0 ? 1 : 0.8f);
        return Vertex{centre + zqVec3(std::cos(angle), std::sin(angle), 0) * radius, color};
    });
}
