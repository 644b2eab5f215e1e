#pragma once

#include <QImage>

#include <cstdint>
#include <vector>

/// A picture, or the test pattern, as the grid of cells that a burning laser darkens one after another.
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
    struct Params
    {
        int columns = 50; ///< MinCells to MaxCells, as the rows
        int rows = 50;
        int dithering = Checkerboard;
        bool isNegative = false; ///< burns what is light
    };
    static constexpr int MinCells = 16;
    static constexpr int MaxCells = 256;
    static constexpr int Full = 255; ///< a cell that is burned black

    /// Without any cell.
    zqBurnGrid() = default;
    /// A picture that isn't square lies between bars that don't burn. A null one has no cells.
    static zqBurnGrid ofPicture(const QImage& picture, const Params& params);
    /// A framed block in the middle that has every intensity.
    static zqBurnGrid ofTestPattern(const Params& params);
    /// The same in at most so many cells, each burned as much as those that it covers are on average.
    zqBurnGrid reduced(int maxColumns, int maxRows) const;

    int columns() const { return m_columns; }
    int rows() const { return m_rows; }
    /// How much a cell is burned, 0 to Full. Row 0 is the top one.
    int at(int column, int row) const { return m_cells[size_t(row * m_columns + column)]; }
    /// @name Where a cell lies on the laser, -1 to 1
    float xOf(double column) const { return float(column * 2 / (m_columns - 1) - 1); }
    float yOf(int row) const { return 1 - float(row) * 2 / float(m_rows - 1); }

    /// The material as it will look: 256 pixels a side, burned cells dark. Null without cells.
    QImage preview() const;

private:
    explicit zqBurnGrid(const Params& params);
    void dither(int dithering);
    void diffuse();

    int m_columns = 0;
    int m_rows = 0;
    std::vector<uint8_t> m_cells; ///< row by row
};
