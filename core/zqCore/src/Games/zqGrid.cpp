#include "zqGrid.h"

#include <QDebug>
#include <QFile>

#include <algorithm>
#include <cmath>

static bool isOdd(int row)
{
    return row % 2 != 0;
}

zqVec2 zqTiles::place(zqCell cell) const
{
    const float shift = isOdd(cell.y) ? oddShift : 0;
    return {first.x + float(cell.x) * size.x + shift, first.y + float(cell.y) * size.y};
}

zqCell zqTiles::cellAt(zqVec2 place) const
{
    const int row = int(std::lround((place.y - first.y) / size.y));
    const float shift = isOdd(row) ? oddShift : 0;
    return {int(std::lround((place.x - shift - first.x) / size.x)), row};
}

zqGrid<char> readMap(const QString& path)
{
    QFile file(path);
    if (!file.open(QIODevice::ReadOnly)) {
        qWarning() << "Can't open map" << path;
        return {};
    }
    QList<QByteArray> lines = file.readAll().replace('\r', "").split('\n');
    while (!lines.isEmpty() && lines.last().isEmpty())
        lines.removeLast();
    int columns = 0;
    for (const QByteArray& line : lines)
        columns = std::max(columns, line.size());

    zqGrid<char> map(columns, lines.size());
    for (int y = 0; y < lines.size(); ++y)
        for (int x = 0; x < lines[y].size(); ++x)
            map.set({x, y}, lines[y][x]);
    return map;
}

namespace {
/// Goes round cells with their sides to the right, so that each of its steps is one side.
class Outliner
{
public:
    Outliner(const zqGrid<unsigned>& colors, const zqTiles& tiles, float inset)
        : m_colors(colors)
        , m_visited(colors.columns(), colors.rows())
        , m_half(tiles.size * 0.5f)
        , m_inset(std::copysign(inset, tiles.size.x), std::copysign(inset, tiles.size.y))
        , m_tiles(tiles)
    {
    }

    zqVectorImage trace()
    {
        for (int y = 0; y < m_colors.rows(); ++y)
            for (int x = 0; x < m_colors.columns(); ++x)
                for (int side = 0; side < 4; ++side)
                    if (isOutside({x, y}, side) && !(m_visited.at({x, y}) & 1 << side))
                        goRound({x, y}, side);
        return std::move(m_image);
    }

private:
    /// The side of a cell that faces this way; the next one lies behind its end.
    static constexpr zqCell Ways[] = {{0, -1}, {1, 0}, {0, 1}, {-1, 0}};
    static int next(int side) { return (side + 1) % 4; }
    static int previous(int side) { return (side + 3) % 4; }

    bool isFilled(zqCell cell) const { return m_colors.at(cell) != 0; }
    bool isOutside(zqCell cell, int side) const { return isFilled(cell) && !isFilled(cell + Ways[side]); }

    void goRound(zqCell cell, int side)
    {
        zqVectorImage::Polyline line;
        size_t corner = 0; // where the stroke may begin: the beam stops there anyway
        while (!(m_visited.at(cell) & 1 << side)) {
            m_visited.set(cell, m_visited.at(cell) | 1 << side);
            const unsigned color = m_colors.at(cell);
            const zqCell ahead = cell + Ways[next(side)];
            const zqCell outer = ahead + Ways[side];
            float beyond = 0; // the end of the side lies so far past the cell's
            const zqVec2 middle = m_tiles.place(cell);
            const int oldSide = side;
            if (!isFilled(ahead)) {
                beyond = -1;
                side = next(side);
            } else if (isFilled(outer)) {
                beyond = 1;
                cell = outer;
                side = previous(side);
            } else {
                cell = ahead;
            }
            if (beyond != 0)
                corner = line.size();
            const zqCell out = Ways[oldSide], on = Ways[next(oldSide)];
            const auto end = [&](float half, float inset, int out, int on) {
                return half * float(out + on) + inset * (beyond * float(on) - float(out));
            };
            line.push_back({middle.x + end(m_half.x, m_inset.x, out.x, on.x),
                middle.y + end(m_half.y, m_inset.y, out.y, on.y), color});
        }
        std::rotate(line.begin(), line.begin() + std::ptrdiff_t(corner), line.end());
        line.push_back(line.front());
        m_image.polylines.push_back(std::move(line));
    }

    const zqGrid<unsigned>& m_colors;
    zqGrid<int> m_visited; ///< a bit for each side
    zqVec2 m_half;
    zqVec2 m_inset;
    const zqTiles& m_tiles;
    zqVectorImage m_image;
};
} // namespace

zqVectorImage cellOutline(
    int columns, int rows, const std::function<unsigned(zqCell)>& color, const zqTiles& tiles, float inset)
{
    zqGrid<unsigned> colors(columns, rows);
    for (int y = 0; y < rows; ++y)
        for (int x = 0; x < columns; ++x)
            colors.set({x, y}, color({x, y}));
    return Outliner(colors, tiles, inset).trace();
}

std::vector<std::vector<zqCell>> findRuns(
    int columns, int rows, const std::function<unsigned(zqCell)>& color, int shortest)
{
    std::vector<std::vector<zqCell>> runs;
    const auto searchLine = [&](zqCell start, zqCell way, int length) {
        std::vector<zqCell> run;
        unsigned runColor = 0;
        for (int i = 0; i <= length; ++i) { // one beyond the end, where every run is over
            const zqCell cell = start + way * i;
            const unsigned next = i < length ? color(cell) : 0;
            if (next != runColor) {
                if (runColor != 0 && int(run.size()) >= shortest)
                    runs.push_back(run);
                run.clear();
                runColor = next;
            }
            run.push_back(cell);
        }
    };
    for (int y = 0; y < rows; ++y)
        searchLine({0, y}, {1, 0}, columns);
    for (int x = 0; x < columns; ++x)
        searchLine({x, 0}, {0, 1}, rows);
    return runs;
}
