#pragma once

#include "zqGrid.h"

/// A level of "Zari": screens that lie one below the other. The player sees the one he is in.

/// A run of equal letters in a row of the map.
struct zqZariWall
{
    char kind; ///< as in the map
    zqRect box;
    bool dead = false;

    /// By a bomb.
    bool isDestructible() const { return kind == 'D' || kind == 'F'; }
    /// To the touch.
    bool isDeadly() const { return kind == 'E' || kind == 'F'; }
};

/// Flies through walls.
struct zqZariEnemy
{
    static constexpr zqVec2 HalfSize{0.04f, 0.09f};

    int type; ///< 0 to 5
    zqVec2 origin;
    float age; ///< steps
    bool dead = false;

    zqVec2 position(float steps = 0) const;
};

struct zqZariScreen
{
    static constexpr int Columns = 20;
    static constexpr int Rows = 4;
    static constexpr zqVec2 Cell{0.099f, 0.495f};

    std::vector<zqZariWall> walls;
    std::vector<zqZariEnemy> enemies;
    std::vector<zqVec2> targets; ///< one in the last screen
    zqVectorImage outline; ///< of the plain walls, as if drawn by hand

    /// Of all walls, or of the deadly ones alone.
    std::vector<zqRect> wallBoxes(bool areDeadly = false) const;
    /// What a bomb there brings down is dead from then on. Returns the middles of walls and enemies.
    struct Blast
    {
        std::vector<zqVec2> walls;
        std::vector<zqVec2> enemies;
    };
    Blast blast(const zqVec2& place);
};

using zqZariCave = std::vector<zqZariScreen>;

/// Four rows of the map are a screen: W plain wall, D falls to a bomb, E kills, F does both, X the target, 0 to 5 an
/// enemy.
zqZariCave buildZariCave(const zqGrid<char>& map);
