#include "zqSerpentMaze.h"

#include "zqColourSpline.h"
#include "zqRandomGenerator.h"

#include <algorithm>
#include <array>

static constexpr int LargestRoom = zqSerpentMaze::Size / 3;
static constexpr int MostTries = 100000; ///< the fullest level takes some thousand
static constexpr float ShortestPiece = 0.1f; ///< a shorter one would only flash up as a dot

static const zqRect Field(0, 0, zqSerpentMaze::Size, zqSerpentMaze::Size);

static zqVec2 anyCorner()
{
    const auto any = [] {
        return float(zqRandomGenerator::instance()->generate(1, zqSerpentMaze::Size - 1));
    };
    const float x = any();
    return {x, any()};
}

zqSerpentMaze::zqSerpentMaze(int level)
{
    const size_t count = size_t(2 + 28 * level / 30);
    for (int tries = 0; tries < MostTries && m_rooms.size() < count; ++tries) {
        const zqRect room = zqRect::fromCorners(anyCorner(), anyCorner());
        const zqRect withGap(room.left() - 1, room.bottom() - 1, room.width() + 2, room.height() + 2);
        if (std::min(room.width(), room.height()) >= 1 && std::max(room.width(), room.height()) <= LargestRoom
            && std::none_of(
                m_rooms.begin(), m_rooms.end(), [&withGap](const zqRect& other) { return other.overlaps(withGap); }))
            m_rooms.push_back(room);
    }
    for (size_t i = 0; i <= m_rooms.size(); ++i)
        m_colours.push_back(zqTavrin::randomColour());
}

bool zqSerpentMaze::isFree(zqCell cell) const
{
    const zqRect box(float(cell.x), float(cell.y), 1, 1);
    return box.overlaps(Field)
        && std::none_of(m_rooms.begin(), m_rooms.end(), [&box](const zqRect& room) { return room.overlaps(box); });
}

bool zqSerpentMaze::isClear(zqCell cell, int clearance) const
{
    const zqRect box(float(cell.x - clearance), float(cell.y - clearance), float(2 * clearance), float(2 * clearance));
    return std::none_of(m_rooms.begin(), m_rooms.end(), [&box](const zqRect& room) { return room.overlaps(box); });
}

/// Ways are only looked for from the cells drawn: from all of them it would hold up the picture for 10 ms.
zqCell zqSerpentMaze::anyClearCell(int clearance, zqCell way, int cells) const
{
    for (;; --clearance) { // in the fullest level few cells lie clear, or none
        std::vector<zqCell> clear;
        for (int y = 0; y < Size; ++y)
            for (int x = 0; x < Size; ++x)
                if (isClear({x, y}, clearance))
                    clear.push_back({x, y});
        while (!clear.empty()) {
            zqCell& drawn = clear[size_t(zqRandomGenerator::instance()->generate(0, int(clear.size()) - 1))];
            if (hasWay(drawn, way, cells))
                return drawn;
            drawn = clear.back();
            clear.pop_back();
        }
    }
}

bool zqSerpentMaze::hasWay(zqCell from, zqCell way, int cells) const
{
    while (cells > 0 && isFree(from + way * cells))
        --cells;
    return cells == 0;
}

std::vector<zqSerpentMaze::Wall> zqSerpentMaze::wallsInSight(const zqVec2& eye, float reach) const
{
    std::vector<Wall> walls;
    for (size_t i = 0; i < m_rooms.size(); ++i)
        addSidesInSight(walls, m_rooms[i], false, m_colours[i], eye, reach);
    if (!m_colours.empty())
        addSidesInSight(walls, Field, true, m_colours.back(), eye, reach);
    return walls;
}

void zqSerpentMaze::addSidesInSight(std::vector<Wall>& walls, const zqRect& box, bool isSeenFromInside, unsigned colour,
    const zqVec2& eye, float reach) const
{
    const std::array<zqVec2, 4> corners{
        {{box.left(), box.bottom()}, {box.right(), box.bottom()}, {box.right(), box.top()}, {box.left(), box.top()}}};
    const std::array<bool, 4> isBeyond{{eye.y<box.bottom(), eye.x> box.right(), eye.y > box.top(), eye.x < box.left()}};
    std::array<std::vector<Wall>, 4> sides;
    for (size_t i = 0; i < 4; ++i)
        if (isBeyond[i] != isSeenFromInside)
            sides[i] = partsInSight({corners[i], corners[(i + 1) % 4], colour}, eye, reach);

    // Sides that meet follow each other, so that the beam goes on round the corner.
    const size_t first = !sides[0].empty() && !sides[3].empty() ? 3 : 0;
    for (size_t i = 0; i < 4; ++i) {
        const std::vector<Wall>& side = sides[(first + i) % 4];
        walls.insert(walls.end(), side.begin(), side.end());
    }
}

namespace {
/// A part of a level line.
struct Span
{
    float from, to;
};
} // namespace

static void cutOut(std::vector<Span>& spans, const Span& hole)
{
    std::vector<Span> rest;
    for (const Span& span : spans) {
        if (span.from < hole.from)
            rest.push_back({span.from, std::min(span.to, hole.from)});
        if (span.to > hole.to)
            rest.push_back({std::max(span.from, hole.to), span.to});
    }
    spans = std::move(rest);
}

/// Takes away what a room hides of a level line at this height.
static void cutShadow(std::vector<Span>& spans, float height, const zqRect& room, const zqVec2& eye)
{
    // Only what stands between eye and line throws a shadow; what is level with the eye throws an endless one.
    constexpr float Near = 1e-3f;
    const float bottom = std::max(room.bottom(), std::min(height, eye.y + Near));
    const float top = std::min(room.top(), std::max(height, eye.y - Near));
    if (bottom >= top)
        return;
    const auto shadowOf = [&](float x, float y) {
        return eye.x + (x - eye.x) * (height - eye.y) / (y - eye.y);
    };
    const auto ends = std::minmax({shadowOf(room.left(), bottom), shadowOf(room.left(), top),
        shadowOf(room.right(), bottom), shadowOf(room.right(), top)});
    cutOut(spans, {ends.first, ends.second});
}

std::vector<zqSerpentMaze::Wall> zqSerpentMaze::partsInSight(const Wall& side, const zqVec2& eye, float reach) const
{
    // Upright walls are laid down by swapping the axes.
    const bool isUpright = side.from.x == side.to.x;
    const auto laid = [isUpright](const zqVec2& p) {
        return isUpright ? zqVec2(p.y, p.x) : p;
    };
    const zqVec2 from = laid(side.from), to = laid(side.to), laidEye = laid(eye);
    const float distance = from.y - laidEye.y;
    if (std::abs(distance) >= reach)
        return {};

    const float half = std::sqrt(reach * reach - distance * distance);
    std::vector<Span> spans{
        {std::max(std::min(from.x, to.x), laidEye.x - half), std::min(std::max(from.x, to.x), laidEye.x + half)}};
    for (const zqRect& room : m_rooms)
        cutShadow(spans, from.y,
            zqRect::fromCorners(laid({room.left(), room.bottom()}), laid({room.right(), room.top()})), laidEye);

    std::vector<Wall> parts;
    for (const Span& span : spans)
        if (span.to - span.from >= ShortestPiece)
            parts.push_back({laid({span.from, from.y}), laid({span.to, from.y}), side.colour});
    if (from.x > to.x) {
        std::reverse(parts.begin(), parts.end());
        for (Wall& part : parts)
            std::swap(part.from, part.to);
    }
    return parts;
}
