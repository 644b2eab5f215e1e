#include "zqSymmetryVisualizer5.h"

#include "MusicFeature1.h"
#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqMusicManager.h"

#include <algorithm>
#include <cmath>

static constexpr int Symmetry5Copies = 8;
static constexpr int Pieces = 48;
static constexpr zqVec2 Outwards = {0.002f, 0.002f}; ///< a pull that keeps the whips straight: the springs know axes
static constexpr int Tip = zqElasticLine::Points - 1;

static zqElasticLine::Springs springs()
{
    zqElasticLine::Springs springs;
    springs.rest = 0.045f;
    springs.push = 1.0f / 60;
    springs.pull = 1.0f / 20;
    springs.friction = 0.08f;
    springs.reach = 1;
    springs.maxSpeed = 0.3f;
    return springs;
}

zqSymmetryVisualizer5::zqSymmetryVisualizer5()
    : m_whips{zqElasticLine(springs()), zqElasticLine(springs()), zqElasticLine(springs())}
{
    m_fps = 42;
    m_stepsPerSecond = 42;
    m_scan.startWait = 4;
    m_scan.cornerDwell = 1;
    m_scan.isOrdered = false;
    constexpr int StepsToUnfold = 200;
    for (zqElasticLine& whip : m_whips) {
        for (int i = 0; i < StepsToUnfold; ++i) {
            whip.push(Tip, Outwards);
            whip.move(1);
        }
    }
}

void zqSymmetryVisualizer5::onUpdate(zqSoundData*, float)
{
    constexpr int Hues = 6;
    const auto& styles = m_musicManager->m_musicFeature->shares;
    const float rate = 2 * m_music.tempo40.step;
    m_rootSelector.process(styles[6], Hues, m_music.fresh, 0.31f, 0.63f, 0.74f, rate);
    m_tipSelector.process(styles[11], Hues, m_music.warm, 0.55f, 0.72f, 0.81f, rate);
    m_rootHue = 360 * m_rootSelector.value / Hues;
    m_tipHue = m_rootHue + 360 * 1.32f * (m_tipSelector.value / Hues - 0.5f);
    m_rootSaturation = 0.5f + 0.5f * std::cos(m_music.tempo20.phase * zqMaths::TwoPi);
}

/// Each tip is drawn outwards, so that the whips hang free when nothing cracks them.
void zqSymmetryVisualizer5::crack()
{
    constexpr int Middle = zqElasticLine::Points / 2; // pushed the other way, it bends the whip
    const float pulse = m_music.isSilent ? 0 : m_music.tempo117.pulse;
    const float signal = m_music.isSilent ? 0 : m_music.reactor2.signal;
    const float strengths[Whips] = {0.9f * signal, 0.8f * pulse, 0.6f * pulse};
    const float directions[Whips] = {pulse, pulse, signal}; // turns: a beat leads each tip once round
    for (int i = 0; i < Whips; ++i) {
        const float direction = (directions[i] + float(i) / 3) * zqMaths::TwoPi + 12 * m_turn.value;
        const zqVec2 kick = zqVec2(std::cos(direction), std::sin(direction)) * ((0.9f * strengths[i] + 0.2f) / 100);
        m_whips[i].push(Tip, (kick + Outwards) * pace());
        m_whips[i].push(Middle, -kick * pace());
        m_whips[i].move(pace());
    }
}

void zqSymmetryVisualizer5::draw()
{
    turn(m_turn);
    crack();
    m_ring = 0.05f + 0.2f * m_music.bass;
    m_size = 0.8f + 0.1f * m_music.bass;
    for (int copy = 0; copy < Symmetry5Copies; ++copy) {
        // From tip to tip of the first two, then the third one.
        drawLine(2 * Pieces, [&](float way) {
            const float side = 2 * way - 1;
            return vertexAt(side < 0 ? 0 : 1, std::fabs(side), copy);
        });
        drawLine(Pieces, [&](float way) { return vertexAt(2, way, copy); });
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
    constexpr float Diagonal = zqMaths::Pi / 4; // the whips' way outwards
    // Half way between two places, so that a whip that folds up between its springs still looks smooth.
    const auto at = [&](float place) {
        return m_whips[whip].at(std::clamp(place, 0.0f, float(Tip)));
    };
    zqVec2 point = (at(way * Tip - 0.5f) + at(way * Tip + 0.5f)) * (m_size / 2);
    point.rotate(float(whip) * Sector / 4 - Diagonal);
    point = {point.x + m_ring, copy % 2 == 0 ? point.y : -point.y};
    point.rotate(m_turn.value + float(copy) * Sector);
    point = keptInside(point);
    const float hue = zqColorUtil::lerpF(m_rootHue, m_tipHue, way);
    return {{point.x, point.y, 0}, zqColorUtil::colorHSV(hue, zqColorUtil::lerpF(m_rootSaturation, 1, way), 1)};
}
