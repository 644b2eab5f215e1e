#include "zqMazeWalls.h"

#include "zqColorUtil.h"
#include "zqDirections.h"
#include "zqRandomGenerator.h"
#include "zqRendererOpenlase.h"

#include <algorithm>
#include <cmath>

static constexpr zqVec2 TorchReach = zqMazeWalls::Unit * (2.5f * zqMaze::CellUnits); ///< each way
// The lines lie within their walls: by a unit to the right of a way and below it, by two on its other sides.
static constexpr float Inset = 1.5f;
static constexpr float Shift = -0.5f;
static constexpr float Slant = 6; ///< units of a side that a slanted corner takes
static constexpr float HuesAcross = 220; ///< degrees from one side of the picture to the other

/// A place of the maze, in units.
static zqVec2 inPicture(float x, float y)
{
    return {(x - 168) * zqMazeWalls::Unit.x, (128 - 2.5f - y) * zqMazeWalls::Unit.y};
}

zqVec2 zqMazeWalls::middleOf(const zqMazeFigure& figure)
{
    constexpr float Half = zqMaze::CellUnits / 2.0f;
    return inPicture(float(figure.place.x) + Half, float(figure.place.y) + Half);
}

zqVec2 zqMazeWalls::middleOf(zqCell cell)
{
    return middleOf(zqMazeFigure{cell * zqMaze::CellUnits, {}});
}

/// A closed stroke whose corners are cut off where they stick out into the way.
static zqVectorImage::Polyline slanted(const zqVectorImage::Polyline& line)
{
    zqVectorImage::Polyline result;
    const size_t sides = line.size() - 1;
    for (size_t i = 0; i < sides; ++i) {
        const auto &before = line[(i + sides - 1) % sides], &point = line[i], &after = line[i + 1];
        const zqVec2 corner{point.x, point.y};
        const zqVec2 in = (corner - zqVec2(before.x, before.y)).normalize() * Slant;
        const zqVec2 out = (zqVec2(after.x, after.y) - corner).normalize() * Slant;
        if (cross(in, out) <= 0) {
            result.push_back(point);
            continue;
        }
        result.push_back({corner.x - in.x, corner.y - in.y, point.color});
        result.push_back({corner.x + out.x, corner.y + out.y, point.color});
    }
    result.push_back(result.front());
    return result;
}

void zqMazeWalls::trace(const zqMaze& maze, bool isColorful)
{
    constexpr float Side = zqMaze::CellUnits;
    m_isColorful = isColorful;
    m_hue = 360 * zqRandomGenerator::instance()->rand01();
    m_outline = cellOutline(
        maze.columns(), maze.rows(), [&](zqCell cell) { return maze.at(cell) == zqMaze::Wall ? 1u : 0u; },
        {{Side / 2 + Shift, Side / 2 + Shift}, {Side, Side}}, Inset);
    if (!m_outline.polylines.empty()) // the first one goes round the maze from outside
        m_outline.polylines.erase(m_outline.polylines.begin());
    for (zqVectorImage::Polyline& line : m_outline.polylines) {
        if (isColorful)
            line = slanted(line);
        for (auto& point : line) {
            const zqVec2 place = inPicture(point.x, point.y);
            point.x = place.x;
            point.y = place.y;
        }
    }
}

void zqMazeWalls::draw(zqRendererOpenlase* renderer, const zqVec2& torch) const
{
    for (const auto& line : m_outline.polylines)
        drawLit(renderer, line, torch);
}

float zqMazeWalls::distance(const zqVec2& place, const zqVec2& torch)
{
    return std::max(std::fabs(place.x - torch.x) / TorchReach.x, std::fabs(place.y - torch.y) / TorchReach.y);
}

/// From where to where a line lies within the torch's reach, in parts of its length; nowhere when the first is larger.
/// It begins at a place seen from the torch.
static std::pair<float, float> litPart(const zqVec2& from, const zqVec2& way)
{
    float lit = 0, dark = 1;
    const auto limit = [&](float start, float length, float reach) {
        if (std::fabs(length) < 1e-6f) {
            dark = std::fabs(start) < reach ? dark : -1;
            return;
        }
        const float middle = -start / length, half = reach / std::fabs(length);
        lit = std::max(lit, middle - half);
        dark = std::min(dark, middle + half);
    };
    limit(from.x, way.x, TorchReach.x);
    limit(from.y, way.y, TorchReach.y);
    return {lit, dark};
}

void zqMazeWalls::drawLit(zqRendererOpenlase* renderer, const zqVectorImage::Polyline& line, const zqVec2& torch) const
{
    const auto isDark = [&](const auto& point) {
        return !isLit({point.x, point.y}, torch);
    };
    // Beginning in the dark, no stroke is cut in two where the line meets itself.
    const size_t first = size_t(std::find_if(line.begin(), line.end(), isDark) - line.begin());
    const size_t sides = line.size() - 1;
    bool isDrawing = false;
    const auto stop = [&] {
        if (isDrawing)
            renderer->end();
        isDrawing = false;
    };
    for (size_t i = 0; i < sides; ++i) {
        const auto &from = line[(first + i) % sides], &to = line[(first + i + 1) % sides];
        const zqVec2 begin{from.x, from.y}, way{to.x - from.x, to.y - from.y};
        const auto [lit, dark] = litPart(begin - torch, way);
        const auto add = [&, &way = way](float part) {
            const zqVec2 place = begin + way * part;
            renderer->vertex(place.x, place.y, colorAt(place));
        };
        if (lit > 0)
            stop();
        if (lit >= dark)
            continue;
        if (!isDrawing) {
            renderer->begin(OL_LINESTRIP);
            add(lit);
        }
        isDrawing = true;
        add(dark);
    }
    stop();
}

unsigned zqMazeWalls::colorAt(const zqVec2& place) const
{
    return m_isColorful
        ? zqColorUtil::colorHSV(std::fmod(m_hue + (place.x + place.y + 2) * HuesAcross / 2, 360.0f), 1, 1)
        : 0xFF0000;
}
