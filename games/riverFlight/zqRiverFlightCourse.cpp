#include "zqRiverFlightCourse.h"

#include "zqMaths.h"
#include "zqRandomGenerator.h"

static constexpr size_t Rows = 5;
static constexpr size_t OpeningRows = 3; ///< without anything in the way
static constexpr float Start = -5;
static constexpr float RowHeight = 2.5f;
static constexpr float BridgeHeight = 0.1f;
static constexpr float BridgeChance = 0.8f;
static constexpr float Touching = 0.01f;

std::vector<zqRect> zqRiverFlightCourse::extend()
{
    std::vector<zqRect> bridges;
    while (m_rows.size() < Rows) {
        const float y = m_rows.empty() ? Start : m_rows.back().front().top();
        const float shortY = y + RowHeight / 4;
        const std::vector<Row> kinds{
            {{-1.1f, y, 0.3f, RowHeight}, {0.8f, y, 0.3f, RowHeight}},
            {{-0.2f, y, 0.4f, RowHeight}},
            {{-0.2f, shortY, 0.4f, RowHeight / 2}},
            {{-1.1f, shortY, 0.8f, RowHeight / 2}},
            {{0.3f, shortY, 0.8f, RowHeight / 2}},
        };
        const Row& row = m_rows.size() < OpeningRows ? kinds.front() : pick(kinds);
        if (row.size() == 2 && m_rows.size() > OpeningRows && randRange(0, 1) < BridgeChance)
            bridges.emplace_back(row[0].right(), y, row[1].left() - row[0].right(), BridgeHeight);
        m_rows.push_back(row);
    }
    return bridges;
}

void zqRiverFlightCourse::flow(float way)
{
    for (Row& row : m_rows)
        for (zqRect& land : row)
            land = land.moved({0, -way});
    if (!m_rows.empty() && m_rows.front().front().top() < -1)
        m_rows.erase(m_rows.begin());
}

bool zqRiverFlightCourse::isLand(const zqRect& box) const
{
    return std::any_of(m_rows.begin(), m_rows.end(), [&box](const Row& row) {
        return std::any_of(row.begin(), row.end(), [&box](const zqRect& land) { return land.overlaps(box); });
    });
}

/// Up along the right side and down along the left one.
static std::vector<zqVec2> outlineOf(const std::vector<zqRect>& pieces)
{
    std::vector<zqVec2> line;
    for (const zqRect& land : pieces) {
        line.emplace_back(land.right(), land.bottom());
        line.emplace_back(land.right(), land.top());
    }
    for (auto land = pieces.rbegin(); land != pieces.rend(); ++land) {
        line.emplace_back(land->left(), land->top());
        line.emplace_back(land->left(), land->bottom());
    }
    line.push_back(line.front());
    return line;
}

std::vector<std::vector<zqVec2>> zqRiverFlightCourse::outlines() const
{
    std::vector<zqRect> sides[3]; // the land on the left, in the middle and on the right that still goes on
    std::vector<std::vector<zqVec2>> lines;
    for (const Row& row : m_rows)
        for (const zqRect& land : row) {
            std::vector<zqRect>& side = sides[land.left() < -1 ? 0 : land.right() > 1 ? 2 : 1];
            if (!side.empty() && land.bottom() - side.back().top() > Touching) {
                lines.push_back(outlineOf(side));
                side.clear();
            }
            side.push_back(land);
        }
    for (const std::vector<zqRect>& side : sides)
        if (!side.empty())
            lines.push_back(outlineOf(side));
    return lines;
}
