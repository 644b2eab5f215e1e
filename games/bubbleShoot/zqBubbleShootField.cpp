#include "zqBubbleShootField.h"

#include "zqBodies.h"
#include "zqMaths.h"
#include "zqRandomGenerator.h"

#include <cmath>

static constexpr int Size = 20; ///< of the board, in rows and columns
static constexpr float Reach = 0.09f; ///< on both axes: bubbles as near as this touch
static constexpr float Foot = zqBubbleShootField::Tiles.first.y - zqBubbleShootField::Tiles.size.y / 2;
static constexpr int RowsToSink = 2; ///< the next row of the same shift
static constexpr int WantedBubbles = 25;

int zqBubbleShootField::randomColor()
{
    return zqRandomGenerator::instance()->generate(0, ColorCount - 1);
}

static bool isOdd(int row)
{
    return row % 2 != 0;
}

/// All cells that hang together with the first ones, over neighbours that pass a test.
template <class Test> static zqGrid<bool> connected(std::vector<zqCell> open, Test test)
{
    zqGrid<bool> reached(Size, Size);
    while (!open.empty()) {
        const zqCell cell = open.back();
        open.pop_back();
        if (reached.at(cell) || !reached.contains(cell) || !test(cell))
            continue;
        reached.set(cell, true);
        const int side = isOdd(cell.y) ? -1 : 1; // where the rows above and below reach further
        for (const zqCell way : {zqCell{0, 1}, {-1, 0}, {0, -1}, {1, 0}, {side, 1}, {side, -1}})
            open.push_back(cell + way);
    }
    return reached;
}

zqVec2 zqBubbleShootField::Bubble::place(float ahead) const
{
    const float next = height - speed * ahead;
    return Tiles.place(cell) + zqVec2(0, height > 0 ? std::max(0.0f, next) : next); // what sinks stops in its cell
}

/// By cell: 0 is nothing, else one more than the bubble's colour.
zqGrid<int> zqBubbleShootField::colors() const
{
    zqGrid<int> colors(Size, Size);
    for (const Bubble& bubble : m_bubbles)
        colors.set(bubble.cell, bubble.color + 1);
    return colors;
}

bool zqBubbleShootField::isTaken(zqCell cell) const
{
    return std::any_of(m_bubbles.begin(), m_bubbles.end(), [&](const Bubble& b) { return b.cell == cell; });
}

void zqBubbleShootField::add(zqCell cell, int color)
{
    if (!isTaken(cell)) // a shot may have come to rest above the ceiling
        m_bubbles.push_back({cell, color});
}

void zqBubbleShootField::addRow(int row)
{
    for (int x = 3; x < (isOdd(row) ? 11 : 10); ++x)
        add({x, row}, randomColor());
}

void zqBubbleShootField::addSmallRows(int row)
{
    const int missing = WantedBubbles - int(m_bubbles.size());
    const int lower = std::min(missing / 2, 7);
    const int upper = std::min(missing - lower, 8);
    const auto addPart = [this](int row, int count) {
        const int first = (13 - count) / 2;
        for (int x = first; x < (isOdd(row) ? first + count : 9); ++x)
            add({x, row}, randomColor());
    };
    addPart(row, lower);
    addPart(row + 1, upper);
}

bool zqBubbleShootField::isTouched(const zqVec2& place) const
{
    return std::any_of(m_bubbles.begin(), m_bubbles.end(), [&](const Bubble& bubble) {
        const zqVec2 way = bubble.place() - place;
        return std::fabs(way.x) <= Reach && std::fabs(way.y) <= Reach;
    });
}

zqCell zqBubbleShootField::freeCellAt(const zqVec2& place) const
{
    const zqGrid<int> taken = colors();
    zqCell nearest;
    float least = INFINITY;
    for (int y = 0; y < Size; ++y) {
        for (int x = 0; x < Size; ++x) {
            const zqVec2 middle = Tiles.place({x, y});
            const float distance = middle.distance(place);
            if (distance < least && std::fabs(middle.x) < Wall + 0.01f && taken.at({x, y}) == 0) {
                least = distance;
                nearest = {x, y};
            }
        }
    }
    return nearest;
}

int zqBubbleShootField::breakGroup(zqCell cell)
{
    const zqGrid<int> colors = this->colors();
    const auto group = connected({cell}, [&](zqCell c) { return colors.at(c) == colors.at(cell); });
    std::vector<Bubble*> members;
    for (Bubble& bubble : m_bubbles)
        if (group.at(bubble.cell))
            members.push_back(&bubble);
    if (members.size() < 2)
        return 0;
    int steps = 1;
    for (Bubble* member : members) {
        member->untilPop = steps;
        steps += 2;
    }
    return int(members.size());
}

int zqBubbleShootField::loosen(int ceiling)
{
    const zqGrid<int> colors = this->colors();
    std::vector<zqCell> row;
    for (int x = 0; x < Size; ++x)
        row.push_back({x, ceiling});
    const auto held = connected(row, [&](zqCell cell) { return colors.at(cell) != 0; });

    auto* random = zqRandomGenerator::instance();
    int count = 0;
    int steps = random->generate(8, 20);
    for (Bubble& bubble : m_bubbles) {
        if (held.at(bubble.cell))
            continue;
        bubble.speed = randRange(0.01f, 0.03f);
        bubble.untilPop = steps;
        steps += random->generate(4, 12);
        ++count;
    }
    return count;
}

void zqBubbleShootField::sink()
{
    std::sort(m_bubbles.begin(), m_bubbles.end(), [](const Bubble& a, const Bubble& b) {
        if (a.cell.y != b.cell.y)
            return a.cell.y < b.cell.y;
        return isOdd(a.cell.y) ? a.cell.x > b.cell.x : a.cell.x < b.cell.x; // and back again, for the beam
    });
    int steps = 1;
    for (Bubble& bubble : m_bubbles) {
        bubble.cell.y -= RowsToSink;
        bubble.height = RowsToSink * Tiles.size.y;
        bubble.untilSink = steps;
        steps += 2;
    }
}

zqBubbleShootField::Events zqBubbleShootField::step()
{
    Events events;
    for (Bubble& bubble : m_bubbles) {
        if (bubble.untilSink > 0 && --bubble.untilSink == 0) {
            bubble.speed = randRange(0.005f, 0.014f);
            ++events.departed;
        }
        bubble.height -= bubble.speed;
        const bool isOut = bubble.place().y < Foot;
        if (bubble.untilPop > 0) {
            bubble.dead = --bubble.untilPop == 0 || isOut;
            if (bubble.dead)
                events.popped.push_back(bubble.place());
        } else if (isOut) {
            bubble.dead = true;
            events.sunk.push_back(bubble.place());
        } else if (bubble.height <= 0) {
            bubble.height = bubble.speed = 0;
        }
    }
    removeDead(m_bubbles);
    return events;
}

bool zqBubbleShootField::isAtRest() const
{
    return std::none_of(
        m_bubbles.begin(), m_bubbles.end(), [](const Bubble& b) { return b.untilPop > 0 || b.height > 0; });
}
