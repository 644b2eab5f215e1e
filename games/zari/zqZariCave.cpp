#include "zqZariCave.h"

#include "zqBodies.h"
#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqRandomGenerator.h"

#include <string_view>

static constexpr float Edge = 0.99f; ///< of a screen, on all sides

zqVec2 zqZariEnemy::position(float steps) const
{
    const float time = age + steps;
    switch (type) {
    case 3:
        return origin + zqVec2(0, 0.2f * std::sin(0.1f * time));
    case 4:
        return origin + zqVec2(0.25f * std::cos(0.09f * time), 0.15f * std::sin(0.15f * time));
    case 5:
        return origin + zqVec2(0.3f * std::cos(0.09f * time), 0);
    default:
        return origin;
    }
}

std::vector<zqRect> zqZariScreen::wallBoxes(bool areDeadly) const
{
    std::vector<zqRect> boxes;
    boxes.reserve(walls.size());
    for (const zqZariWall& wall : walls)
        if (!areDeadly || wall.isDeadly())
            boxes.push_back(wall.box);
    return boxes;
}

zqZariScreen::Blast zqZariScreen::blast(const zqVec2& place)
{
    constexpr float EnemyReach = 0.5f, WallReach = 0.25f;
    Blast blast;
    for (zqZariEnemy& enemy : enemies) {
        enemy.dead = enemy.position().distance(place) < EnemyReach;
        if (enemy.dead)
            blast.enemies.push_back(enemy.position());
    }
    for (zqZariWall& wall : walls) {
        const zqVec2 way = wall.box.center() - place;
        wall.dead = wall.isDestructible() && std::fabs(way.x) < WallReach
            && std::fabs(way.y) <= wall.box.height() / 2 + Cell.y;
        if (wall.dead)
            blast.walls.push_back(wall.box.center());
    }
    removeDead(enemies);
    removeDead(walls);
    return blast;
}

// The outline
namespace {
/// Goes along the walls, which look like rough rock: each side of a cell is a curve and has a colour of its own. What
/// lies on the edge of the screen stays dark.
class Pen
{
public:
    void draw(const zqVectorImage::Polyline& outline)
    {
        const size_t count = outline.size() - 1; // its end is its beginning
        const auto corner = [&](size_t i) {
            return zqVec2(outline[i % count].x, outline[i % count].y);
        };
        size_t start = 0; // behind a dark side, so that no stroke is cut in two
        while (start < count && !isOnEdge(corner(start), corner(start + 1)))
            ++start;
        bool isDown = false;
        for (size_t i = start; i < start + count; ++i) {
            const zqVec2 from = corner(i), to = corner(i + 1);
            const bool wasDown = isDown;
            isDown = !isOnEdge(from, to);
            if (!isDown)
                continue;
            const unsigned color = nextColor();
            if (!wasDown) {
                m_image.begin();
                m_image.add(from.x, from.y, color);
            }
            curve(from, to, color);
        }
    }

    zqVectorImage takeImage() { return std::move(m_image); }

private:
    static bool isOnEdge(const zqVec2& a, const zqVec2& b)
    {
        constexpr float Reach = Edge - 0.01f;
        return (std::fabs(a.x) > Reach && std::fabs(b.x) > Reach && a.x * b.x > 0)
            || (std::fabs(a.y) > Reach && std::fabs(b.y) > Reach && a.y * b.y > 0);
    }

    /// Red, yellow, cyan or white.
    unsigned nextColor()
    {
        constexpr float HueOfSide = 0.3f;
        const unsigned color = zqColorUtil::colorForStep(HueOfSide * float(m_sides++), 0) | 0x3030;
        return (color | color << 12) & 0xFFFFFF;
    }

    /// Bulges up and to the right.
    void curve(const zqVec2& from, const zqVec2& to, unsigned color)
    {
        constexpr int Pieces = 6;
        constexpr float Bulge = 0.06f;
        const zqVec2 first = from + zqVec2(randRange(0, Bulge), randRange(0, Bulge));
        const zqVec2 second = to + zqVec2(randRange(0, Bulge), randRange(0, Bulge));
        for (int i = 1; i <= Pieces; ++i) {
            const float t = float(i) / Pieces, rest = 1 - t;
            const zqVec2 place = from * (rest * rest * rest) + first * (3 * rest * rest * t)
                + second * (3 * rest * t * t) + to * (t * t * t);
            m_image.add(place.x, place.y, color);
        }
    }

    zqVectorImage m_image;
    int m_sides = 0; ///< drawn so far
};
} // namespace

// The map
static zqZariScreen buildScreen(const zqGrid<char>& map, int firstRow)
{
    constexpr zqVec2 Cell = zqZariScreen::Cell;
    constexpr std::string_view Walls = "WDEF";
    const zqTiles tiles{{-Edge + Cell.x / 2, Edge - Cell.y / 2}, {Cell.x, -Cell.y}};
    zqZariScreen screen;
    for (int y = 0; y < zqZariScreen::Rows; ++y)
        for (int x = 0; x < zqZariScreen::Columns; ++x) {
            const char kind = map.at({x, firstRow + y});
            const zqVec2 place = tiles.place({x, y});
            if (kind == 'X')
                screen.targets.push_back(place);
            else if (kind >= '0' && kind <= '5')
                screen.enemies.push_back({kind - '0', place, randRange(0, 255)});
            if (kind == 0 || Walls.find(kind) == Walls.npos)
                continue;
            const zqRect box{place.x - Cell.x / 2, place.y - Cell.y / 2, Cell.x, Cell.y};
            if (x > 0 && map.at({x - 1, firstRow + y}) == kind)
                screen.walls.back().box = screen.walls.back().box.united(box);
            else
                screen.walls.push_back({kind, box});
        }

    Pen pen;
    const zqVectorImage outline = cellOutline(
        zqZariScreen::Columns, zqZariScreen::Rows,
        [&](zqCell cell) {
            return unsigned(map.at({cell.x, firstRow + cell.y}) == 'W');
        },
        tiles);
    for (const zqVectorImage::Polyline& line : outline.polylines)
        pen.draw(line);
    screen.outline = pen.takeImage();
    return screen;
}

zqZariCave buildZariCave(const zqGrid<char>& map)
{
    zqZariCave cave;
    for (int row = 0; row + zqZariScreen::Rows <= map.rows(); row += zqZariScreen::Rows)
        cave.push_back(buildScreen(map, row));
    return cave;
}
