#pragma once

#include "zqGrid.h"

/// What lies in the bottle: viruses, and the halves of capsules. Four or more of one colour in a line burst, one after
/// the other; then every half falls by itself as far as it can.
///
/// Cell (0, 0) is at the bottom left. The belly is full width, above it stands the neck.
class zqCapsulesBottle
{
public:
    static constexpr int Columns = 8;
    static constexpr int BellyRows = 16;
    static constexpr int Rows = BellyRows + 3; ///< one above the neck, for a capsule that stands in it
    static constexpr int NeckLeft = 3;
    static constexpr int NeckRight = 4;
    static constexpr int ColorCount = 3;
    static constexpr int FallSteps = 7; ///< from a cell to the next

    struct Piece
    {
        int color = 0; ///< 1 to `ColorCount`; 0 is nothing
        bool isVirus = false;
        zqCell partner = {}; ///< of a half: the way to the other one
        int untilBurst = 0; ///< steps; 0: it doesn't
        int untilFall = 0; ///< steps until it tries to fall; 0: it lies still
    };

    Piece at(zqCell cell) const { return m_pieces.at(cell); }
    void put(zqCell cell, const Piece& piece) { m_pieces.set(cell, piece); }
    /// Inside the glass, and empty.
    bool isFree(zqCell cell) const;
    int count(bool isVirus) const;

    void addVirus();
    /// Lets every run of one colour burst, and returns of how many pieces.
    int breakRuns();
    /// A step of bursting: the cells that are empty now.
    std::vector<zqCell> burst();
    bool isBursting() const;
    /// Every half will try to fall, the lower ones first.
    void loosen();
    /// A step of falling; false when everything lies still.
    bool settle();

private:
    zqGrid<Piece> m_pieces{Columns, Rows};
};
