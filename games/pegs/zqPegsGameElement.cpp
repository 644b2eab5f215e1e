#include "zqPegsGameElement.h"

#include "zqRainbow.h"
#include "zqRandomGenerator.h"

#include <algorithm>

using Peg = zqPegsGameElement;

static constexpr zqTiles Tiles{{-0.825f, -0.9f}, {0.15f, 0.15f}, -0.075f};
static constexpr zqCell FirstCell{1, 2}; ///< of those that take pegs
static constexpr zqCell LastCell{11, 7};
static constexpr int Columns = 11;
static constexpr int Rows = 6;
static constexpr int MostPegs = 54;
static constexpr int MostFailures = 14; ///< in a row, then the level is full enough

static const int ColorCount = int(zqRainbow::Colors.size());

static unsigned rainbowColor(int index)
{
    return zqRainbow::Colors[size_t((index + Peg::FirstColor) % ColorCount)];
}

static int randomUpTo(int most)
{
    return zqRandomGenerator::instance()->generate(0, most);
}

static bool isOdd(int row)
{
    return row % 2 != 0;
}

static bool isInField(zqCell cell)
{
    return cell.x >= FirstCell.x && cell.x <= LastCell.x && cell.y >= FirstCell.y && cell.y <= LastCell.y;
}

zqVec2 Peg::place() const
{
    return Tiles.place(cell);
}

unsigned Peg::topColor() const
{
    return rainbowColor(color);
}

unsigned Peg::footColor() const
{
    constexpr int Yellow = 12;
    if (isRed())
        return rainbowColor(Yellow);
    return rainbowColor(color + 5 < ColorCount ? color + 5 : color - 14);
}

void Peg::brighten()
{
    color = std::min(color + 2, ColorCount - 1);
    if (isRed())
        ++color;
}

namespace {
/// Throws the clusters of one level.
class Layout
{
public:
    explicit Layout(int level)
        : m_wantedReds(level + 2)
        , m_colors(level <= 15 ? level + 5 : ColorCount)
    {
        const int area = 7 * level + 14;
        m_depth = std::clamp(level + randomUpTo(area - 6), 3, Rows);
        m_width = std::min(std::max(area / m_depth, randomUpTo(area - 6)), Columns);
    }

    std::vector<Peg> pegs()
    {
        for (int failures = 0; m_reds < m_wantedReds && failures < MostFailures;)
            failures = place() ? 0 : failures + 1;
        std::sort(m_pegs.begin(), m_pegs.end(), [](const Peg& a, const Peg& b) {
            if (a.cell.y != b.cell.y)
                return a.cell.y < b.cell.y;
            return isOdd(a.cell.y) ? a.cell.x > b.cell.x : a.cell.x < b.cell.x;
        });
        return m_pegs;
    }

private:
    bool isFull() const { return int(m_pegs.size()) >= MostPegs; }

    bool isTaken(zqCell cell) const
    {
        return std::any_of(m_pegs.begin(), m_pegs.end(), [&](const Peg& peg) { return peg.cell == cell; });
    }

    /// One attempt at more red pegs.
    bool place()
    {
        if (isFull())
            return redden(m_pegs[size_t(randomUpTo(int(m_pegs.size()) - 1))]);
        // Counted from cell (0, 0), so that some clusters lie half outside and bring no red peg.
        const int left = (Columns - m_width) / 2;
        const int along = randomUpTo(m_width);
        const int row = (Rows - m_depth) / 2 + randomUpTo(m_depth);
        const bool isLast = m_reds == m_wantedReds - 1;
        const zqCell cell{left + (isLast ? m_width / 2 : along), row};
        if (isTaken(cell))
            return false;
        createCluster(cell);
        if (!isLast)
            createCluster({left + m_width - along, row});
        return true;
    }

    bool redden(Peg& peg)
    {
        if (peg.isRed())
            return false;
        peg.color = Peg::Red;
        ++m_reds;
        return true;
    }

    void createCluster(zqCell middle)
    {
        const int odd = isOdd(middle.y) ? 1 : 0;
        create(middle, true);
        for (const zqCell way : {zqCell{-odd, 1}, {1 - odd, 1}, {-1, 0}, {1, 0}, {-odd, -1}, {1 - odd, -1}})
            create(middle + way, false);
    }

    void create(zqCell cell, bool isRed)
    {
        if (!isInField(cell) || isFull() || isTaken(cell))
            return;
        Peg peg{cell, Peg::Red};
        while (!isRed && peg.isRed())
            peg.color = randomUpTo(m_colors - 1);
        m_reds += isRed ? 1 : 0;
        m_pegs.push_back(peg);
    }

    const int m_wantedReds;
    const int m_colors; ///< that plain pegs may have
    int m_depth; ///< in rows
    int m_width; ///< in columns
    int m_reds = 0;
    std::vector<Peg> m_pegs;
};
} // namespace

std::vector<Peg> setUpLevel(int level)
{
    return Layout(level).pegs();
}
