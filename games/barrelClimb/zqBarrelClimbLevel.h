#pragma once

#include "zqGrid.h"

/// A level of "Zode Vavive", built from its map: girders that rise to the left and to the right in turn, and what
/// stands on them. Where something stands is the place of its feet.
class zqBarrelClimbLevel
{
public:
    static constexpr int Size = 13; ///< columns and rows of a map
    static constexpr float Tile = 0.15f;
    /// A step this high is walked up.
    static constexpr float Step = 0.07f;
    static constexpr float StarReach = 0.09f; ///< to each side of it

    struct Platform
    {
        float left; ///< its left end
        float leftHeight; ///< of the feet there
        float rightHeight;
        int roll; ///< where barrels roll on it: -1 left, 1 right

        float heightAt(float x) const;
        /// The lower left corner of its picture.
        zqVec2 corner() const;
    };
    /// A barrel (B), a flame (f wanders, F stalks, E hunts) or a power-up (S shield, G anti-gravity, T time reverse,
    /// R rocket boosters).
    struct Thing
    {
        char kind;
        zqVec2 place;
    };

    zqBarrelClimbLevel() = default;
    /// The maps stand one below the other, with an empty line between.
    zqBarrelClimbLevel(const zqGrid<char>& maps, int number);
    static int count(const zqGrid<char>& maps) { return (maps.rows() + 1) / (Size + 1); }
    /// Its rows are as high as its columns are wide, whatever the map's rows became.
    static zqCell tileAt(const zqVec2& place);

    /// The highest platform under somebody at `x`, between two heights; null without one.
    const Platform* platformAt(float x, float lowest, float highest) const;
    /// The ladder that somebody there can reach; null without one.
    const zqRect* ladderAt(const zqVec2& place) const;

    const std::vector<Platform>& platforms() const { return m_platforms; }
    const std::vector<zqRect>& ladders() const { return m_ladders; }
    /// The lower left corners of their pictures; several may stand on each other.
    const std::vector<zqVec2>& ladderCorners() const { return m_ladderCorners; }
    const std::vector<Thing>& things() const { return m_things; }
    const zqVec2& start() const { return m_start; }
    const zqVec2& star() const { return m_star; }

private:
    void addLadder(const zqVec2& corner);

    std::vector<Platform> m_platforms; ///< by row from below, each row in the direction in which it rises
    std::vector<zqRect> m_ladders;
    std::vector<zqVec2> m_ladderCorners;
    std::vector<Thing> m_things;
    zqVec2 m_start;
    zqVec2 m_star;
};
