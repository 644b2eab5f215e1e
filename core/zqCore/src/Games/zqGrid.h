#pragma once

#include "zqVec2.h"
#include "zqVectorImage.h"

#include <QString>

#include <functional>
#include <vector>

/// A place on a board, or a way between two: a direction is a cell, too.
struct zqCell
{
    int x = 0;
    int y = 0;

    constexpr zqCell operator+(const zqCell& o) const { return {x + o.x, y + o.y}; }
    constexpr zqCell operator-(const zqCell& o) const { return {x - o.x, y - o.y}; }
    constexpr zqCell operator-() const { return {-x, -y}; }
    constexpr zqCell operator*(int k) const { return {x * k, y * k}; }
    zqCell& operator+=(const zqCell& o) { return *this = *this + o; }
    zqCell& operator-=(const zqCell& o) { return *this = *this - o; }
    constexpr bool operator==(const zqCell& o) const { return x == o.x && y == o.y; }
    constexpr bool operator!=(const zqCell& o) const { return !(*this == o); }
};

/// A board. Outside of it lies T(), and what is set there is dropped.
template <class T> class zqGrid
{
public:
    zqGrid() = default;
    zqGrid(int columns, int rows, const T& value = {})
        : m_columns(columns)
        , m_rows(rows)
        , m_values(size_t(columns) * size_t(rows), value)
    {
    }

    int columns() const { return m_columns; }
    int rows() const { return m_rows; }
    bool contains(zqCell cell) const { return cell.x >= 0 && cell.x < m_columns && cell.y >= 0 && cell.y < m_rows; }

    T at(zqCell cell) const { return contains(cell) ? T(m_values[index(cell)]) : T(); }
    void set(zqCell cell, const T& value)
    {
        if (contains(cell))
            m_values[index(cell)] = value;
    }

private:
    size_t index(zqCell cell) const { return size_t(cell.y) * size_t(m_columns) + size_t(cell.x); }

    int m_columns = 0;
    int m_rows = 0;
    std::vector<T> m_values; ///< by row, then column
};

/// Where the cells of a board lie in the picture.
struct zqTiles
{
    zqVec2 first; ///< middle of cell (0, 0)
    zqVec2 size; ///< of a cell; y below 0: rows go down
    float oddShift = 0; ///< of the odd rows to the right

    zqVec2 place(zqCell cell) const;
    /// The cell around a place; one beside the board when it lies there.
    zqCell cellAt(zqVec2 place) const;
};

/// A text file as it looks, row 0 on top; short lines end in zeros.
zqGrid<char> readMap(const QString& path);

/// The lines around groups of cells, few and long, each side in its cell's colour. Cells of colour 0 are nothing;
/// between two others there is no line, whatever their colours. An inset keeps the lines that far inside their cells.
/// Trace it when the board changes, not in every frame.
zqVectorImage cellOutline(
    int columns, int rows, const std::function<unsigned(zqCell)>& color, const zqTiles& tiles, float inset = 0);

/// Every row and column of at least so many neighbours of one colour, as long as it gets, its cells in ascending order.
/// Cells of colour 0 are nothing. A cell may belong to two runs that cross.
std::vector<std::vector<zqCell>> findRuns(
    int columns, int rows, const std::function<unsigned(zqCell)>& color, int shortest);
