#include "zqSymmetryVisualizer5.h"

#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqMusic.h"

#include <algorithm>
#include <cmath>

static constexpr int Symmetry5Copies = 8;
static constexpr float LeastRing = 0.12f; ///< or whips that fold up in silence would glare in the middle
static constexpr float IdleSize = 0.8f; ///< by which whips that hang still are larger
static constexpr int Tip = zqElasticLine::Points - 1; ///< and so many pieces has a whip

zqSymmetryVisualizer5::zqSymmetryVisualizer5()
{
    m_fps = 42;
    m_stepsPerSecond = 42;
    m_scan.startWait = 4;
    m_scan.cornerDwell = 1;
    m_scan.isOrdered = false;
    for (zqElasticLine& whip : m_whips)
        whip.straighten(); // or they would lie in one point until the first kick
}

void zqSymmetryVisualizer5::onUpdate(zqSoundData*, float)
{
    constexpr int Hues = 6;
    const auto& styles = m_music.styles;
    const float rate = 2 * m_music.tempo40.step;
    m_rootSelector.process(styles[6], Hues, m_music.fresh, 0.31f, 0.63f, 0.74f, rate);
    m_tipSelector.process(styles[11], Hues, m_music.warm, 0.55f, 0.72f, 0.81f, rate);
    m_rootHue = 360 * m_rootSelector.value / Hues;
    m_tipHue = m_rootHue + 360 * 1.32f * (m_tipSelector.value / Hues - 0.5f);
    m_rootSaturation = 0.5f + 0.5f * std::cos(m_music.tempo20.phase * zqMaths::TwoPi);
}

/// Each tip is kicked in a direction that swings with another whip's strength.
void zqSymmetryVisualizer5::crack()
{
    const float pulse = m_music.isSilent ? 0 : m_music.tempo117.pulse;
    const float signal = m_music.isSilent ? 0 : 0.9f * m_music.reactor2.signal;
    const float strengths[Whips] = {3 * signal, 2.5f * 0.93f * pulse, 2 * 0.95f * pulse};
    const float directions[Whips] = {93 * pulse, 95 * pulse, 100 * signal}; // radians
    for (int i = 0; i < Whips; ++i) {
        const zqVec2 way(std::cos(directions[i]), std::sin(directions[i]));
        m_whips[i].push(Tip, (way * strengths[i] - zqVec2(0, 0.1f * signal)) * (pace() / 100));
        m_whips[i].move(pace());
    }
}

void zqSymmetryVisualizer5::draw()
{
    turn(m_turn);
    crack();
    m_ring = std::max(LeastRing, 0.2f * m_music.bass);
    m_size = 0.35f + 0.05f * m_music.bass + IdleSize * idle();
    for (int copy = 0; copy < Symmetry5Copies; ++copy) {
        // From tip to tip of the first two, then the third one.
        drawLine(2 * Tip, [&](float way) {
            const float side = 2 * way - 1;
            return vertexAt(side < 0 ? 0 : 1, std::fabs(side), copy);
        });
        drawLine(Tip, [&](float way) { return vertexAt(2, way, copy); });
    }
}

/// Draws a point the nearer the farther out it lies, so that none leaves the picture.
static zqVec2 keptInside(const zqVec2& point)
{
    const float distance = point.magnitude();
    return point / std::pow(1 + std::pow(distance, 6.0f), 1.0f / 6);
}

/// From a whip's root, 0, to its tip, 1.
zqFigure::Vertex zqSymmetryVisualizer5::vertexAt(int whip, float way, int copy) const
{
    constexpr float Sector = zqMaths::TwoPi / Symmetry5Copies;
    zqVec2 point = m_whips[whip][int(std::lround(way * Tip))] * m_size;
    point = {m_ring - point.y, copy % 2 == 0 ? point.x : -point.x};
    point.rotate(m_turn.value + float(copy) * Sector);
    point = keptInside(point);
    const float hue = std::max(0.0f, zqColorUtil::lerpF(m_rootHue, m_tipHue, way)); // below red it stays red
    return {{point.x, point.y, 0}, zqColorUtil::colorHSV(hue, zqColorUtil::lerpF(m_rootSaturation, 1, way), 1)};
}
