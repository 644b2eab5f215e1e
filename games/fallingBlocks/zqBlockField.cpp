#include "zqBlockField.h"

#include <algorithm>

static constexpr zqCell Entry{6, 0};

std::vector<zqCell> zqBlockPiece::places() const
{
    std::vector<zqCell> places;
    zqCell cell;
    for (const char* c = cells; *c; ++c) {
        if (*c == ' ') {
            cell = {0, cell.y + 1};
            continue;
        }
        if (*c == '#')
            places.push_back(cell);
        ++cell.x;
    }
    return places;
}

static zqCell turned(zqCell cell, zqBlockPiece::Turn turn)
{
    switch (turn) {
    case zqBlockPiece::Stays:
        break;
    case zqBlockPiece::Flips:
        return {cell.y, cell.x};
    case zqBlockPiece::TurnsIn3:
        return {cell.y, 2 - cell.x};
    case zqBlockPiece::TurnsIn4:
        return {cell.y, 3 - cell.x};
    }
    return cell;
}

bool zqBlockField::fits(const std::vector<zqCell>& cells, zqCell corner) const
{
    return std::all_of(cells.begin(), cells.end(),
        [&](zqCell cell) { return m_stack.contains(corner + cell) && m_stack.at(corner + cell) == 0; });
}

bool zqBlockField::enter(const zqBlockPiece& piece)
{
    m_color = piece.color;
    m_turn = piece.turn;
    m_cells = piece.places();
    m_corner = Entry;
    return fits(m_cells, m_corner);
}

bool zqBlockField::move(zqCell way)
{
    if (!fits(m_cells, m_corner + way))
        return false;
    m_corner += way;
    return true;
}

bool zqBlockField::turn(bool slips)
{
    if (m_turn == zqBlockPiece::Stays)
        return false;
    std::vector<zqCell> cells = m_cells;
    for (zqCell& cell : cells)
        cell = turned(cell, m_turn);
    zqCell corner = m_corner;
    if (slips) {
        const auto [left, right]
            = std::minmax_element(cells.begin(), cells.end(), [](zqCell a, zqCell b) { return a.x < b.x; });
        corner.x = std::clamp(corner.x, -left->x, Columns - 1 - right->x);
    }
    if (!fits(cells, corner))
        return false;
    m_cells = cells;
    m_corner = corner;
    return true;
}

void zqBlockField::settle()
{
    for (const zqCell cell : m_cells)
        m_stack.set(m_corner + cell, m_color);
    m_cells.clear();
}

std::vector<int> zqBlockField::fullRows() const
{
    std::vector<int> rows;
    for (int y = 0; y < Rows; ++y) {
        int x = 0;
        while (x < Columns && m_stack.at({x, y}) != 0)
            ++x;
        if (x == Columns)
            rows.push_back(y);
    }
    return rows;
}

void zqBlockField::remove(const std::vector<int>& rows)
{
    for (const int row : rows)
        for (int y = row; y >= 0; --y)
            for (int x = 0; x < Columns; ++x)
                m_stack.set({x, y}, m_stack.at({x, y - 1}));
}
