#pragma once

#include "zqGrid.h"
#include "zqRect.h"

#include <vector>

/// A level of "Serpent B": a field with solid rooms in it. Cell (x, y) reaches from that corner to (x + 1, y + 1).
class zqSerpentMaze
{
public:
    static constexpr int Size = 52; ///< columns and rows

    zqSerpentMaze() = default;
    /// From 1: each has as many rooms as the one before, or one more.
    explicit zqSerpentMaze(int level);

    bool isFree(zqCell cell) const;
    /// Whether no room reaches closer to the cell's lower left corner.
    bool isClear(zqCell cell, int clearance) const;
    /// Whether at least so many cells lie free before something blocks the way.
    bool hasWay(zqCell from, zqCell way, int cells) const;
    /// One that has such a way.
    zqCell anyClearCell(int clearance, zqCell way = {}, int cells = 0) const;

    struct Wall
    {
        zqVec2 from, to;
        unsigned colour;
    };
    /// The pieces of walls that an eye sees, other rooms standing in its way; those of a room follow each other.
    std::vector<Wall> wallsInSight(const zqVec2& eye, float reach) const;

    const std::vector<zqRect>& rooms() const { return m_rooms; }

private:
    void addSidesInSight(std::vector<Wall>& walls, const zqRect& box, bool isSeenFromInside, unsigned colour,
        const zqVec2& eye, float reach) const;
    std::vector<Wall> partsInSight(const Wall& side, const zqVec2& eye, float reach) const;

    std::vector<zqRect> m_rooms;
    std::vector<unsigned> m_colours; ///< of the rooms, then of the outer wall
};
