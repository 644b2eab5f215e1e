#pragma once

#include "zqVec2.h"

/// What a difficulty makes of the road and of those on it. It rises fast at first: 0 is easy, 5 hard, 15 nearly the
/// hardest.
struct zqRoadChaseDifficulty
{
    explicit zqRoadChaseDifficulty(float difficulty);

    float roadWidth; ///< at the near end
    float curveRate; ///< how fast the road moves, a second
    float curveInterval; ///< seconds
    float enemySpeedRange; ///< how much cars differ from the road's speed, in parts of it
    float firstObstacleDelay; ///< seconds
    float edgeTolerance; ///< a racer may cross the edge by so much
    float powerupInterval; ///< seconds
    float topSpeed; ///< roads a second, in the highest gear
    float topSwing; ///< how far the ends of the road swing to each side
    float bottomSwing;
    float enemyInterval; ///< seconds
};

/// A straight road to the horizon. Its ends glide left and right, and its width changes.
///
/// Across, 0 is its left edge and 1 its right one; along, 0 is its near end and 1 its far one.
class zqRoadChaseRoad
{
public:
    static constexpr float Top = 0.4f;
    static constexpr float Bottom = -1;

    explicit zqRoadChaseRoad(float width)
        : m_width(width)
        , m_nextWidth(width)
    {
    }

    zqVec2 place(float across, float along) const;
    zqVec2 vanishingPoint() const { return {m_top, Top}; }
    /// How far along a height lies.
    static float alongAt(float y) { return (y - Bottom) / (Top - Bottom); }

    /// Begins to glide to another shape.
    void bend(const zqRoadChaseDifficulty& difficulty);
    /// Glides through this width on its way to that of the last bend, or stays there when it had arrived.
    void passWidth(float width);
    float width() const { return m_width; }
    void glide(float way);

private:
    float m_top = 0; ///< x of its middle
    float m_bottom = 0;
    float m_width; ///< at the near end
    float m_nextTop = 0;
    float m_nextBottom = 0;
    float m_nextWidth;
    float m_passedWidth = 0; ///< on the way there; 0 without one
};

/// A value on its way to another one, without passing it.
float approach(float value, float target, float way);
