#pragma once

#include "zqGrid.h"

/// A kind of piece.
struct zqBlockPiece
{
    enum Turn
    {
        Stays,
        Flips, ///< between upright and flat, round the cell that both have
        TurnsIn3, ///< a quarter to the left, within 3 x 3 cells
        TurnsIn4
    };

    const char* cells; ///< row by row from the top, as "#.. ###"
    unsigned color;
    Turn turn;

    std::vector<zqCell> places() const;
};

/// The stack and the piece that falls onto it. Cell (0, 0) is at the top left.
class zqBlockField
{
public:
    static constexpr int Columns = 15;
    static constexpr int Rows = 20;

    /// The colour of a cell of the stack; 0 is nothing.
    unsigned at(zqCell cell) const { return m_stack.at(cell); }
    void put(zqCell cell, unsigned color) { m_stack.set(cell, color); }

    /// A new piece at the top, in place of the old one; false when the stack is in its way.
    bool enter(const zqBlockPiece& piece);
    /// By one cell; false when the piece can't.
    bool move(zqCell way);
    /// A piece that would stick out of a wall stays as it is, or slips inside as far as it must.
    bool turn(bool slips);
    /// Makes the piece a part of the stack.
    void settle();

    /// Rows without a gap, the highest first.
    std::vector<int> fullRows() const;
    /// Takes these rows out, the highest first; what is above them comes down.
    void remove(const std::vector<int>& rows);

    unsigned color() const { return m_color; } ///< of the piece
    const std::vector<zqCell>& cells() const { return m_cells; } ///< of the piece, from its corner
    zqCell corner() const { return m_corner; }

private:
    bool fits(const std::vector<zqCell>& cells, zqCell corner) const;

    zqGrid<unsigned> m_stack{Columns, Rows};
    unsigned m_color = 0;
    zqBlockPiece::Turn m_turn = zqBlockPiece::Stays;
    std::vector<zqCell> m_cells;
    zqCell m_corner;
};
