#include "zqOldSnakeSkin.h"

#include "zqDirections.h"
#include "zqRendererOpenlase.h"

#include <algorithm>
#include <array>
#include <cmath>

static constexpr float HalfWidth = 0.36f; ///< in cells, like all lengths here: two bodies side by side stay apart
static constexpr float Nose = 0.26f; ///< beyond the head's square
static constexpr float Shortest = 0.01f; ///< a skin needs a direction

/// The way of a step that may have gone over the board's edge.
static int stepWay(int from, int to, int boardSide)
{
    const int way = to - from;
    return way > 1 ? way - boardSide : way < -1 ? way + boardSide : way;
}

/// The cells' middles in one piece, as if the board went on beyond its edges.
static std::vector<zqVec2> unroll(const std::deque<zqCell>& path, int boardSide)
{
    std::vector<zqVec2> places;
    zqCell place = path.front();
    for (size_t i = 0; i < path.size(); ++i) {
        if (i > 0)
            place += {stepWay(path[i - 1].x, path[i].x, boardSide), stepWay(path[i - 1].y, path[i].y, boardSide)};
        places.push_back({float(place.x), float(place.y)});
    }
    return places;
}

static std::vector<zqVec2> shorten(const std::vector<zqVec2>& places, float fromHead, float fromTail)
{
    const float length = float(places.size() - 1);
    const float first = std::clamp(fromHead, 0.0f, length - Shortest);
    const float last = std::max(length - fromTail, first + Shortest);
    const auto at = [&](float way) {
        const size_t cell = std::min(size_t(way), places.size() - 2);
        return places[cell] + (places[cell + 1] - places[cell]) * (way - float(cell));
    };
    std::vector<zqVec2> line{at(first)};
    for (size_t i = 1; i + 1 < places.size(); ++i)
        if (float(i) > first + Shortest / 2 && float(i) < last - Shortest / 2)
            line.push_back(places[i]);
    line.push_back(at(last));
    return line;
}

/// Half the skin's width along a piece of its line.
static zqVec2 widthAlong(const zqVec2& from, const zqVec2& to)
{
    const zqVec2 way = to - from;
    return way * (HalfWidth / way.magnitude());
}

/// Round the line: from the nose along the left side to the tail and back along the right one.
static std::vector<zqVec2> wrapUp(const std::vector<zqVec2>& line)
{
    const zqVec2 ahead = widthAlong(line[1], line[0]);
    const zqVec2 nose = line[0] + ahead * (1 + Nose / HalfWidth);
    std::vector<zqVec2> there{nose};
    std::vector<zqVec2> back{nose};
    const auto add = [&](const zqVec2& place, const zqVec2& side) {
        there.push_back(place + side);
        back.push_back(place - side);
    };
    add(line[0] + ahead, leftOf(ahead));
    for (size_t i = 1; i + 1 < line.size(); ++i) {
        const zqVec2 in = widthAlong(line[i], line[i - 1]);
        const zqVec2 out = widthAlong(line[i + 1], line[i]);
        const bool isStraight = in.distance(out) < Shortest;
        add(line[i], isStraight ? leftOf(in) : leftOf(in) + leftOf(out));
    }
    const zqVec2 last = widthAlong(line.back(), line[line.size() - 2]);
    add(line.back() - last, leftOf(last));
    there.insert(there.end(), back.rbegin(), back.rend());
    return there;
}

namespace {
/// Draws a line in strokes, a new one wherever it goes over the board's edge.
class EdgeCutter
{
public:
    EdgeCutter(zqRendererOpenlase* renderer, int boardSide, const zqTiles& tiles)
        : m_renderer(renderer)
        , m_side(float(boardSide))
        , m_tiles(tiles)
    {
    }

    void draw(const zqVec2& from, const zqVec2& to, unsigned color)
    {
        std::array<float, 4> cuts{0, cut(from.x, to.x), cut(from.y, to.y), 1};
        std::sort(cuts.begin(), cuts.end());
        for (size_t i = 1; i < cuts.size(); ++i)
            if (cuts[i] > cuts[i - 1])
                drawPiece(from + (to - from) * cuts[i - 1], from + (to - from) * cuts[i], color);
    }
    void end()
    {
        if (m_isOpen)
            m_renderer->end();
        m_isOpen = false;
    }

private:
    float boardOf(float place) const { return std::floor((place + 0.5f) / m_side); }

    /// Which part of the way lies before an edge; 1 if it meets none.
    float cut(float from, float to) const
    {
        const float before = boardOf(from);
        const float after = boardOf(to);
        return before == after ? 1 : (std::max(before, after) * m_side - 0.5f - from) / (to - from);
    }

    void drawPiece(const zqVec2& from, const zqVec2& to, unsigned color)
    {
        const zqVec2 middle = (from + to) * 0.5f;
        const zqVec2 board(boardOf(middle.x), boardOf(middle.y));
        if (!m_isOpen || board.distance(m_board) > 0) {
            end();
            m_isOpen = true;
            m_board = board;
            m_renderer->begin(OL_LINESTRIP);
            vertex(from, color);
        }
        vertex(to, color);
    }

    void vertex(const zqVec2& place, unsigned color)
    {
        const zqVec2 onBoard = place - m_board * m_side;
        m_renderer->vertex(
            m_tiles.first.x + onBoard.x * m_tiles.size.x, m_tiles.first.y + onBoard.y * m_tiles.size.y, color);
    }

    zqRendererOpenlase* m_renderer;
    const float m_side;
    const zqTiles& m_tiles;
    zqVec2 m_board; ///< which of the endless boards the stroke lies on
    bool m_isOpen = false;
};
} // namespace

void zqOldSnakeSkin::draw(zqRendererOpenlase* renderer, const std::deque<zqCell>& path, float fromHead, float fromTail,
    unsigned color, int boardSide, const zqTiles& tiles)
{
    const std::vector<zqVec2> skin = wrapUp(shorten(unroll(path, boardSide), fromHead, fromTail));
    EdgeCutter cutter(renderer, boardSide, tiles);
    for (size_t i = 1; i < skin.size(); ++i)
        cutter.draw(skin[i - 1], skin[i], i == 1 || i + 1 == skin.size() ? 0xFFFFFF : color);
    cutter.end();
}
