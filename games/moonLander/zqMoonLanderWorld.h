#pragma once

#include "zqStarField.h"

#include <vector>

/// A level of "Moonlander": jagged ground with a landing pad, enemies that float above it, and stars. It wraps round
/// sideways.
class zqMoonLanderWorld
{
public:
    static constexpr float Height = 3; ///< (0, 0) is the middle, where the lander starts
    static constexpr float PointDistance = 0.125f; ///< between the corners of the ground

    zqMoonLanderWorld() = default;
    /// From 0: each is wider, wilder and more crowded than the one before.
    explicit zqMoonLanderWorld(int level);

    float width() const { return m_width; }
    float floorAt(float x) const;
    /// Whether the ground is green there.
    bool isPad(float x) const;
    zqVec2 padMiddle() const;
    const std::vector<zqVec2>& enemies() const { return m_enemies; }
    const zqStarField& stars() const { return m_stars; }

private:
    void raiseGround(float wildness);
    bool hasRoomToStart() const;
    void addEnemies(int count);
    void addStars();
    zqVec2 anyPlace() const;
    /// Of a place, counted in corners from the left end.
    float cornerAt(float x) const;

    float m_width = 0;
    std::vector<float> m_ground; ///< heights of its corners from left to right; the first one follows the last
    int m_pad = 0; ///< its first corner
    std::vector<zqVec2> m_enemies; ///< their middles
    zqStarField m_stars;
};
