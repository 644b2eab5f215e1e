#pragma once

#include "zqRect.h"

#include <initializer_list>

/// One of the mazes of "Ravu Vuri", which follow one another for ever.
struct zqTankDuelMaze
{
    struct Outline
    {
        std::initializer_list<zqVec2> points;
        float hue; ///< of its first corner, in turns
        float turns = 0.25f; ///< of the rainbow from there to that of the last one
    };

    zqVec2 start; ///< of the player
    std::initializer_list<zqRect> walls;
    std::initializer_list<Outline> outlines; ///< what is seen of the walls
    std::initializer_list<std::initializer_list<zqVec2>> waves; ///< lower left corners of the tanks that appear

    static constexpr int Count = 3;
    static const zqTankDuelMaze& get(int index);

    bool hasWallAt(const zqRect& body) const;
    /// Whether something of this shape can stand there: inside the picture and in no wall.
    bool hasRoomFor(const zqRect& body) const;
    /// Whether no wall lies between two places.
    bool isClear(const zqVec2& from, const zqVec2& to) const;
};
