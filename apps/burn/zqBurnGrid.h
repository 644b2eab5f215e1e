#pragma once

#include <QImage>

#include <cstdint>
#include <vector>

/// A picture, or the test pattern, as the grid of cells that a burning laser darkens one after another.
/// A value: change a copy while another one burns.
class zqBurnGrid
{
public:
    enum Dithering
    {
        BlackAndWhite, ///< also what any other number means
        Checkerboard, ///< middle greys become a checkerboard
        Diffuse, ///< each cell hands on what it was rounded by
        Greyscale,
    };
    static constexpr int MinCells = 16; ///< a side
    static constexpr int MaxCells = 256;
    static constexpr int Full = 255; ///< a cell that is burned black

    /// A picture that isn't square lies between bars that don't burn. A null one leaves the grid empty.
    void loadPicture(const QImage& picture);
    /// A block in the middle that has every intensity, in a frame.
    void loadTestPattern();
    /// `isNegative` burns what is light.
    void setParams(int columns, int rows, int dithering, bool isNegative);

    bool isEmpty() const { return m_cells.empty(); }
    bool isGreyscale() const { return m_dithering == Greyscale; }
    int columns() const { return m_columns; }
    int rows() const { return m_rows; }
    /// How much a cell is burned, 0 to Full. Row 0 is the top one.
    int at(int column, int row) const { return m_cells[size_t(row * m_columns + column)]; }
    /// @name Where the middle of a cell lies on the laser, -1 to 1
    float xOf(float column) const { return column * 2 / float(m_columns - 1) - 1; }
    float yOf(int row) const { return 1 - float(row) * 2 / float(m_rows - 1); }

    /// The material as it will look: 256 pixels a side, burned cells dark. Null for an empty grid.
    QImage preview() const;

private:
    using Cells = std::vector<uint8_t>; ///< row by row

    void update();
    Cells cellsOfPicture() const;
    Cells cellsOfTestPattern() const;
    void dither();
    void diffuse();

    int m_columns = 25;
    int m_rows = 25;
    int m_dithering = BlackAndWhite;
    bool m_isNegative = false;
    bool m_isTestPattern = false;
    QImage m_picture;
    Cells m_cells;
};
