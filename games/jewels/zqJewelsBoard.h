#pragma once

#include "zqGrid.h"

/// The jewels. Three or more of a kind in a line burst, the columns close up, and new jewels fall in from above.
///
/// Four in a line leave a fire jewel behind, two lines that start in one place a star jewel. A fire jewel that bursts
/// takes those around it along, a star jewel its row and its column.
class zqJewelsBoard
{
public:
    static constexpr int Size = 5;
    static constexpr int KindCount = 4;

    struct Jewel
    {
        int kind = 0; ///< 1 to `KindCount`; 0 is nothing
        bool isFire = false;
        bool isStar = false;
        bool wasSwapped = false; ///< by the player, last
        int untilBurst = 0; ///< steps; 0: it doesn't
        int untilFall = 0; ///< steps
        float height = 0; ///< above its cell, in cells, until it has fallen into it
    };
    /// What came of a search for lines.
    struct Match
    {
        int bursting = 0;
        int runs = 0; ///< three in a line are 1, each further jewel is one more
        int blasts = 0; ///< of special jewels; one that another sets off is two
        int blasted = 0; ///< jewels that only a blast has reached
        int newFires = 0, newStars = 0;
        int oldFires = 0, oldStars = 0; ///< in the lines
    };

    Jewel at(zqCell cell) const { return m_jewels.at(cell); }
    void put(zqCell cell, const Jewel& jewel) { m_jewels.set(cell, jewel); }
    bool contains(zqCell cell) const { return m_jewels.contains(cell); }

    /// Lets a new board fall in, in which there is something to do. Special jewels are those of before.
    void refill();
    void swap(zqCell a, zqCell b);
    void forgetSwap();
    /// Lets all lines burst, one jewel after the other.
    Match breakRuns();
    /// A step of bursting: the cells that are empty now.
    std::vector<zqCell> burst();
    bool isBursting() const;
    void closeUp();
    /// A step of falling; false when every jewel lies in its cell.
    bool fall();
    /// Whether any two neighbours could change places for a line.
    bool hasMove() const;

private:
    zqGrid<Jewel> m_jewels{Size, Size};
};
