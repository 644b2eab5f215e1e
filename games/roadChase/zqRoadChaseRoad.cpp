#include "zqRoadChaseRoad.h"

#include "zqMaths.h"

#include <algorithm>

static constexpr float HalfFarWidth = 0.01f;
static constexpr float NarrowestBend = 1;
static constexpr float WidestBend = 1.4f;
static constexpr float Side = 0.99f; ///< of the picture

zqRoadChaseDifficulty::zqRoadChaseDifficulty(float difficulty)
{
    const float k = 1 - std::exp(-difficulty / 4);
    roadWidth = 1.4f - 0.4f * k;
    curveRate = 0.1f + 0.7f * k;
    curveInterval = 6 - 4 * k;
    enemySpeedRange = 0.5f + 1.3f * k;
    firstObstacleDelay = 5 - 4.6f * k;
    edgeTolerance = 0.05f - 0.05f * k;
    powerupInterval = 4 + 8 * k;
    topSpeed = 0.6f + 0.5f * k;
    topSwing = 0.4f + 0.4f * k;
    bottomSwing = 0.2f + 0.5f * k;
    enemyInterval = 1.5f - k;
}

float approach(float value, float target, float way)
{
    return value + std::clamp(target - value, -way, way);
}

zqVec2 zqRoadChaseRoad::place(float across, float along) const
{
    const float middle = m_bottom + (m_top - m_bottom) * along;
    const float halfWidth = m_width / 2 + (HalfFarWidth - m_width / 2) * along;
    return {middle + (2 * across - 1) * halfWidth, Bottom + (Top - Bottom) * along};
}

/// Its near end stays within the picture.
void zqRoadChaseRoad::bend(const zqRoadChaseDifficulty& difficulty)
{
    m_nextTop = randRange(-difficulty.topSwing, difficulty.topSwing);
    m_nextWidth = randRange(NarrowestBend, WidestBend);
    const float reach = Side - m_nextWidth / 2;
    m_nextBottom = std::clamp(randRange(-difficulty.bottomSwing, difficulty.bottomSwing), -reach, reach);
}

void zqRoadChaseRoad::passWidth(float width)
{
    if (m_width == m_nextWidth)
        m_nextWidth = width;
    m_passedWidth = width;
}

void zqRoadChaseRoad::glide(float way)
{
    m_top = approach(m_top, m_nextTop, way);
    m_bottom = approach(m_bottom, m_nextBottom, way);
    m_width = approach(m_width, m_passedWidth > 0 ? m_passedWidth : m_nextWidth, way);
    if (m_width == m_passedWidth)
        m_passedWidth = 0;
}
