#include "zqBarrelClimbLevel.h"

#include <cmath>

static constexpr float MapEdge = -0.97f; ///< left and lower one of the map
static constexpr float Rise = 0.0075f; ///< of a slope or beside a ladder, each tile
static constexpr float GirderHeight = 0.06f;
static constexpr float HalfFoot = 0.04f;
static constexpr float Touch = 0.01f; ///< platforms reach so far beyond their tile
static constexpr float Grip = 0.03f; ///< a ladder is in reach so far beside it, or a girder's end would be too far
static constexpr float DeckDepth = 0.01f; ///< below the feet
static constexpr float LadderDepth = 0.02f; ///< the same
static constexpr float LongestGap = 0.15f; ///< between a girder and a ladder that still reaches down to it

float zqBarrelClimbLevel::Platform::heightAt(float x) const
{
    return leftHeight + (rightHeight - leftHeight) * std::clamp((x - left) / Tile, 0.0f, 1.0f);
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

/// The deck from its left end to the right one, and back along the beam below it; the colours of a tile's pieces are
/// those from left to right.
static void addGirder(zqVectorImage& image, const zqBarrelClimbLevel::Platform* first, size_t count)
{
    constexpr int Pieces = 5;
    constexpr unsigned Deck[Pieces]{0x00AE61, 0x0085AA, 0x00CECE, 0x0085AA, 0x00FF00};
    constexpr unsigned Beam[Pieces]{0xF85FFF, 0x00C8FF, 0x00FFFF, 0x00C8FF, 0xFF0082};
    constexpr float BeamDepth = 0.05f; ///< below the deck
    const auto joint = [first](int piece) {
        const auto& platform = first[std::max(0, piece - 1) / Pieces];
        const float x = first->left + zqBarrelClimbLevel::Tile * float(piece) / Pieces;
        return zqVec2(x, platform.heightAt(x) - DeckDepth);
    };

    const int end = int(count) * Pieces;
    image.begin();
    for (int piece = 0; piece <= end; ++piece) {
        const zqVec2 place = joint(piece);
        image.add(place.x, place.y, Deck[std::max(0, piece - 1) % Pieces]);
    }
    for (int piece = end; piece >= 0; --piece) {
        const zqVec2 place = joint(piece);
        image.add(place.x, place.y - BeamDepth, Beam[std::min(piece, end - 1) % Pieces]);
    }
    const zqVec2 corner = joint(0);
    image.add(corner.x, corner.y, Beam[0]);
}

/// Up one rail with all rungs, and down the other; it ends below the next girder. Between two rungs the rails have a
/// blue piece.
static void addLadderPicture(zqVectorImage& image, const zqRect& ladder)
{
    constexpr unsigned Gold = 0xEFC73A, Blue = 0x1038C5;
    constexpr float RungDistance = 0.05f;
    const float left = ladder.left() + 0.02f, right = ladder.right();
    const float foot = ladder.bottom() + 0.01f, top = ladder.top() - 0.1f;
    const long rungs = std::lround((top - foot) / RungDistance);
    const auto addRail = [&](float x, float from, float way) {
        image.add(x, from + way * 0.3f, Gold);
        image.add(x, from + way * 0.7f, Blue);
        image.add(x, from + way, Gold);
    };
    image.begin();
    image.add(left, foot, Gold);
    for (long i = 0; i < rungs; ++i) {
        const float y = foot + RungDistance * float(i);
        addRail(left, y, RungDistance);
        image.add(right, y + RungDistance, Gold);
        if (i + 1 < rungs)
            image.add(left, y + RungDistance, Gold);
    }
    for (long i = rungs; i > 0; --i)
        addRail(right, foot + RungDistance * float(i), -RungDistance);
}

zqVectorImage zqBarrelClimbLevel::picture() const
{
    zqVectorImage image;
    std::vector<Platform> row;
    const auto finish = [&] {
        if (!row.empty())
            addGirder(image, row.data(), row.size());
        row.clear();
    };
    for (const Platform& platform : m_platforms) {
        const auto continues = [&](const Platform& left, const Platform& right) {
            return std::fabs(left.left + Tile - right.left) < Touch
                && std::fabs(left.rightHeight - right.leftHeight) < Touch;
        };
        if (!row.empty() && continues(row.back(), platform)) {
            row.push_back(platform);
        } else if (!row.empty() && continues(platform, row.front())) {
            row.insert(row.begin(), platform);
        } else {
            finish();
            row.push_back(platform);
        }
    }
    finish();
    for (const zqRect& ladder : m_ladders)
        addLadderPicture(image, ladder);
    return image;
}
