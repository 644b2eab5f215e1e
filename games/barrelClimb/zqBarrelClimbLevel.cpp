#include "zqBarrelClimbLevel.h"

static constexpr float MapEdge = -0.97f; ///< left and lower one of the map
static constexpr float Rise = 0.0075f; ///< of a slope or beside a ladder, each tile
static constexpr float GirderHeight = 0.06f;
static constexpr float HalfFoot = 0.04f;
static constexpr float Touch = 0.01f; ///< platforms reach so far beyond their tile
static constexpr float Grip = 0.03f; ///< a ladder is in reach so far beside it, or a girder's end would be too far
static constexpr float LadderDepth = 0.02f; ///< the same
static constexpr float LongestGap = 0.15f; ///< between a girder and a ladder that still reaches down to it

float zqBarrelClimbLevel::Platform::heightAt(float x) const
{
    return leftHeight + (rightHeight - leftHeight) * std::clamp((x - left) / Tile, 0.0f, 1.0f);
}

zqVec2 zqBarrelClimbLevel::Platform::corner() const
{
    return {left, std::min(leftHeight, rightHeight) - GirderHeight};
}

zqCell zqBarrelClimbLevel::tileAt(const zqVec2& place)
{
    constexpr float FirstMiddle = MapEdge + Tile / 2 - 0.001f; // a corner belongs to its own tile
    return zqTiles{{FirstMiddle, FirstMiddle}, {Tile, Tile}}.cellAt(place);
}

/// Rows are as high as what stands in them, and each girder begins where the one below reached its highest point.
zqBarrelClimbLevel::zqBarrelClimbLevel(const zqGrid<char>& maps, int number)
{
    float y = MapEdge;
    int roll = -1;
    bool goesRight = true;
    for (int row = Size - 1; row >= 0; --row) {
        float height = 0;
        bool hasPlatforms = false;
        for (int i = 0; i < Size; ++i) {
            const int column = goesRight ? i : Size - 1 - i;
            const char symbol = maps.at({column, number * (Size + 1) + row});
            const float x = MapEdge + float(column) * Tile;
            const float before = y;
            switch (symbol) {
            case '<':
            case '>':
                roll = symbol == '<' ? -1 : 1;
                y += Rise;
                [[fallthrough]];
            case '=': {
                const float first = before + GirderHeight, last = y + GirderHeight;
                m_platforms.push_back({x, goesRight ? first : last, goesRight ? last : first, roll});
                height = std::max(height, GirderHeight);
                hasPlatforms = true;
                break;
            }
            case 'H':
                addLadder({x, y});
                y += Rise;
                [[fallthrough]];
            case 'h':
                height = std::max(height, Tile);
                break;
            case 'P':
                m_start = {x, y};
                break;
            case '*':
                m_star = {x + StarReach, y};
                break;
            case 0:
            case '.':
                break;
            case 'f':
            case 'F':
            case 'E':
                m_things.push_back({symbol, {x, y}});
                break;
            default:
                m_things.push_back({symbol, {x + (symbol == 'B' ? HalfFoot : Tile / 2), y}});
            }
        }
        y += height;
        if (hasPlatforms)
            goesRight = !goesRight;
    }
}

/// It goes on with the one right below it, or down to the girder there: on a slope its place may lie higher.
void zqBarrelClimbLevel::addLadder(const zqVec2& corner)
{
    m_ladderCorners.push_back(corner);
    zqRect ladder{corner.x, corner.y - LadderDepth, 0.11f, 0.24f + LadderDepth};
    for (zqRect& below : m_ladders) {
        if (below.left() == ladder.left() && below.overlaps(ladder)) {
            below = below.united(ladder);
            return;
        }
    }
    const float x = ladder.center().x;
    if (const Platform* girder = platformAt(x, ladder.bottom() - LongestGap, ladder.bottom()))
        ladder
            = zqRect::fromCorners({ladder.left(), girder->heightAt(x) - LadderDepth}, {ladder.right(), ladder.top()});
    m_ladders.push_back(ladder);
}

const zqBarrelClimbLevel::Platform* zqBarrelClimbLevel::platformAt(float x, float lowest, float highest) const
{
    const Platform* found = nullptr;
    for (const Platform& platform : m_platforms) {
        const float height = platform.heightAt(x);
        if (x + HalfFoot < platform.left - Touch || x - HalfFoot > platform.left + Tile + Touch || height < lowest
            || height > highest)
            continue;
        if (!found || height > found->heightAt(x))
            found = &platform;
    }
    return found;
}

const zqRect* zqBarrelClimbLevel::ladderAt(const zqVec2& place) const
{
    const zqRect hands{place.x - Grip, place.y, 2 * Grip, 0};
    const auto found = std::find_if(
        m_ladders.begin(), m_ladders.end(), [&](const zqRect& ladder) { return ladder.overlaps(hands); });
    return found == m_ladders.end() ? nullptr : &*found;
}
