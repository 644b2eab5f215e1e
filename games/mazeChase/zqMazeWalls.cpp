#include "zqMazeWalls.h"

#include "zqColorUtil.h"
#include "zqRandomGenerator.h"
#include "zqRendererOpenlase.h"

#include <algorithm>
#include <cmath>

static const zqVec2 Unit{0.99f / 168, -0.99f / 128};
static const zqVec2 TorchReach = zqVec2(Unit.x, -Unit.y) * (2.5f * zqMaze::CellUnits); ///< each way
static constexpr float Inset = 0.014f; ///< of the lines within their walls
static constexpr float Slant = 0.3f; ///< part of a side that a slanted corner takes
static constexpr float Dusk = 0.5f; ///< less light at the end of the torch's reach; the beam shows no less than half
static constexpr float HuesAcross = 220; ///< degrees from one side of the picture to the other

zqVec2 zqMazeWalls::middleOf(const zqMazeFigure& figure)
{
    constexpr float Half = zqMaze::CellUnits / 2.0f;
    return {(float(figure.place.x) + Half - 168) * Unit.x, (float(figure.place.y) + Half + 2.5f - 128) * Unit.y};
}

zqVec2 zqMazeWalls::middleOf(zqCell cell)
{
    return middleOf(zqMazeFigure{cell * zqMaze::CellUnits, {}});
}

/// A line of a closed stroke with its corners cut off.
static zqVectorImage::Polyline slanted(const zqVectorImage::Polyline& line)
{
    const auto between = [](const auto& a, const auto& b) {
        return zqVectorImage::Point{a.x + (b.x - a.x) * Slant, a.y + (b.y - a.y) * Slant, a.color};
    };
    zqVectorImage::Polyline result;
    const size_t sides = line.size() - 1;
    for (size_t i = 0; i < sides; ++i) {
        const auto &before = line[(i + sides - 1) % sides], &point = line[i], &after = line[i + 1];
        const bool isStraight = std::abs(before.x - after.x) < 1e-4f || std::abs(before.y - after.y) < 1e-4f;
        if (isStraight) {
            result.push_back(point);
        } else {
            result.push_back(between(point, before));
            result.push_back(between(point, after));
        }
    }
    result.push_back(result.front());
    return result;
}

void zqMazeWalls::trace(const zqMaze& maze, bool isColorful)
{
    const float side = zqMaze::CellUnits;
    m_isColorful = isColorful;
    m_hue = 360 * zqRandomGenerator::instance()->rand01();
    m_outline = cellOutline(
        maze.columns(), maze.rows(), [&](zqCell cell) { return maze.at(cell) == zqMaze::Wall ? 1u : 0u; },
        {middleOf(zqCell{0, 0}), {side * Unit.x, side * Unit.y}}, Inset);
    if (!m_outline.polylines.empty()) // the first one goes round the maze from outside
        m_outline.polylines.erase(m_outline.polylines.begin());
    if (isColorful)
        std::transform(m_outline.polylines.begin(), m_outline.polylines.end(), m_outline.polylines.begin(), slanted);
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
            renderer->vertex(place.x, place.y, colorAt(place, torch));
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

unsigned zqMazeWalls::colorAt(const zqVec2& place, const zqVec2& torch) const
{
    const unsigned color = m_isColorful
        ? zqColorUtil::colorHSV(std::fmod(m_hue + (place.x + place.y + 2) * HuesAcross / 2, 360.0f), 1, 1)
        : 0xFF0000;
    return zqColorUtil::shaded(color, Dusk * std::min(distance(place, torch), 1.0f));
}
