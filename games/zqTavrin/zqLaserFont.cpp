#include "zqLaserFont.h"

#include "zqRendererOpenlase.h"

#include <QString>

#include <map>
#include <vector>

namespace zqTavrin {

static constexpr zqVec2 CellSize{30, 50};
static constexpr float LetterSpacing = 10;

using Strokes = std::vector<std::vector<zqVec2>>;

static const Strokes& glyph(QChar letter)
{
    // clang-format off
    static const std::map<char, Strokes> glyphs{
        {'A', {{{0, 0}, {0, 35}, {15, 50}, {30, 35}, {30, 0}}, {{0, 20}, {30, 20}}}},
        {'B', {{{25, 25}, {30, 33}, {30, 42}, {25, 50}, {0, 50}, {0, 0}, {25, 0}, {30, 8}, {30, 17}, {25, 25}, {0, 25}}}},
        {'C', {{{30, 0}, {0, 0}, {0, 50}, {30, 50}}}},
        {'D', {{{0, 0}, {0, 50}, {10, 50}, {30, 35}, {30, 15}, {10, 0}, {0, 0}}}},
        {'E', {{{30, 0}, {0, 0}, {0, 50}, {30, 50}}, {{0, 25}, {25, 25}}}},
        {'F', {{{0, 0}, {0, 50}, {30, 50}}, {{0, 25}, {25, 25}}}},
        {'G', {{{15, 15}, {30, 15}, {30, 0}, {0, 0}, {0, 50}, {30, 50}, {30, 30}}}},
        {'H', {{{0, 0}, {0, 50}}, {{30, 0}, {30, 50}}, {{0, 25}, {30, 25}}}},
        {'I', {{{0, 0}, {30, 0}}, {{15, 0}, {15, 50}}, {{0, 50}, {30, 50}}}},
        {'J', {{{0, 15}, {15, 0}, {30, 0}, {30, 50}}}},
        {'K', {{{0, 0}, {0, 50}}, {{30, 50}, {0, 25}, {30, 0}}}},
        {'L', {{{30, 0}, {0, 0}, {0, 50}}}},
        {'M', {{{0, 0}, {0, 50}, {15, 40}, {30, 50}, {30, 0}}}},
        {'N', {{{0, 0}, {0, 50}, {30, 0}, {30, 50}}}},
        {'O', {{{0, 0}, {0, 50}, {30, 50}, {30, 0}, {0, 0}}}},
        {'P', {{{0, 0}, {0, 50}, {30, 50}, {30, 25}, {0, 25}}}},
        {'Q', {{{15, 15}, {30, 0}}, {{0, 0}, {0, 50}, {30, 50}, {30, 15}, {15, 0}, {0, 0}}}},
        {'R', {{{0, 0}, {0, 50}, {30, 50}, {30, 25}, {0, 25}, {30, 0}}}},
        {'S', {{{0, 0}, {30, 0}, {30, 25}, {0, 25}, {0, 50}, {30, 50}}}},
        {'T', {{{15, 0}, {15, 50}}, {{0, 50}, {30, 50}}}},
        {'U', {{{0, 50}, {0, 0}, {30, 0}, {30, 50}}}},
        {'V', {{{0, 50}, {15, 0}, {30, 50}}}},
        {'W', {{{0, 50}, {0, 0}, {15, 15}, {30, 0}, {30, 50}}}},
        {'X', {{{0, 50}, {30, 0}}, {{0, 0}, {30, 50}}}},
        {'Y', {{{0, 50}, {15, 35}, {15, 0}}, {{15, 35}, {30, 50}}}},
        {'Z', {{{0, 50}, {30, 50}, {0, 0}, {30, 0}}}},
        {'0', {{{30, 35}, {0, 15}}, {{0, 0}, {0, 50}, {30, 50}, {30, 0}, {0, 0}}}},
        {'1', {{{15, 0}, {15, 50}}}},
        {'2', {{{0, 50}, {30, 50}, {30, 25}, {0, 25}, {0, 0}, {30, 0}}}},
        {'3', {{{0, 0}, {30, 0}, {30, 50}, {0, 50}}, {{0, 25}, {30, 25}}}},
        {'4', {{{0, 50}, {0, 25}, {30, 25}}, {{30, 50}, {30, 0}}}},
        {'5', {{{0, 0}, {30, 0}, {30, 25}, {0, 25}, {0, 50}, {30, 50}}}},
        {'6', {{{0, 50}, {0, 0}, {30, 0}, {30, 25}, {0, 25}}}},
        {'7', {{{0, 50}, {30, 50}, {30, 0}}}},
        {'8', {{{30, 25}, {30, 0}, {0, 0}, {0, 50}, {30, 50}, {30, 25}, {0, 25}}}},
        {'9', {{{30, 0}, {30, 50}, {0, 50}, {0, 25}, {30, 25}}}},
        {'.', {{{13, 0}, {14, 0}, {13, 1}}}},
        {'[', {{{30, 50}, {13, 50}, {13, 0}, {30, 0}}}},
        {']', {{{0, 50}, {14, 50}, {14, 0}, {0, 0}}}},
    };
    // clang-format on
    static const Strokes none;
    const auto found = glyphs.find(letter.toUpper().toLatin1());
    return found == glyphs.end() ? none : found->second;
}

void zqLaserFont::draw(zqRendererOpenlase* renderer, const zqVec2& corner, const QString& text, unsigned colour) const
{
    float x = corner.x;
    for (const QChar letter : text) {
        for (const auto& stroke : glyph(letter)) {
            renderer->begin(OL_LINESTRIP);
            for (const zqVec2& point : stroke)
                renderer->vertex(x + m_scale.x * point.x, corner.y + m_scale.y * point.y, colour);
            renderer->end();
        }
        x += m_scale.x * (CellSize.x + LetterSpacing);
    }
}

void zqLaserFont::drawCentred(
    zqRendererOpenlase* renderer, const zqVec2& centre, const QString& text, unsigned colour) const
{
    draw(renderer, centre - getStringAABB(text).center(), text, colour);
}

zqRect zqLaserFont::getStringAABB(const QString& text) const
{
    const float width = float(text.size()) * (CellSize.x + LetterSpacing) - LetterSpacing;
    return {0, 0, m_scale.x * std::max(0.0f, width), m_scale.y * CellSize.y};
}

} // namespace zqTavrin
