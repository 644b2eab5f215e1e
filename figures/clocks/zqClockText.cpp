#include "zqClockText.h"

#include "zqPathWalk.h"
#include "zqSvgFontManager.h"

static constexpr std::string_view Digits = "0123456789";
static constexpr std::string_view Signs = ":.APM";
static constexpr float LongestStep = 0.12f; ///< of a digit's height: colours change along its lines

static std::vector<std::vector<zqVec2>> linesOf(const std::vector<zqBezierPath>& paths)
{
    std::vector<std::vector<zqVec2>> lines;
    for (const zqBezierPath& path : paths) {
        lines.emplace_back();
        walkPath(path, LongestStep, [&](const zqVec2& point, float) { lines.back().push_back(point); });
    }
    return lines;
}

void zqClockText::read(int fontIndex, float letterSpace)
{
    const zqSvgFontManager* fonts = zqSvgFontManager::instance();
    if (!fonts || at('0').width > 0)
        return;
    const zqSvgFont& font = fonts->font(fontIndex);
    const zqRect zero = zqBezierPath::bounds(font.glyph('0')->paths);
    if (zero.height() <= 0)
        return;
    const float scale = 1 / zero.height();
    m_gap = font.interLetterSuffix() * letterSpace / 2 * scale;
    float widest = 0;
    for (char digit : Digits)
        widest = std::max(widest, font.glyph(uint(digit))->width * scale);
    const auto add = [&](char character, float cell) {
        const auto glyph = font.glyph(uint(character));
        Character& added = m_characters[uchar(character)];
        added.width = std::max(cell, glyph->width * scale);
        added.lines = linesOf(glyph->paths);
        const zqVec2 shift((added.width - glyph->width * scale) / 2, -zero.center().y * scale);
        for (std::vector<zqVec2>& line : added.lines)
            for (zqVec2& point : line)
                point = point * scale + shift;
    };
    for (char digit : Digits)
        add(digit, widest);
    for (char sign : Signs)
        add(sign, 0);
}

float zqClockText::width(std::string_view text) const
{
    float width = -m_gap;
    for (char character : text)
        width += at(character).width + m_gap;
    return width;
}

zqRect zqClockText::box(std::string_view text, const Place& place) const
{
    const zqVec2 size = zqVec2(width(text), 1) * digitHeight(text, place);
    const zqVec2 corner = place.middle - size * 0.5f;
    return {corner.x, corner.y, size.x, size.y};
}

void zqClockText::draw(zqRendererOpenlase* renderer, zqDigitPen& pen, std::string_view text, const Place& place) const
{
    const float height = digitHeight(text, place);
    const zqVec2 along = zqVec2(std::cos(place.turn), -std::sin(place.turn)) * height;
    const zqVec2 up = {-along.y, along.x};
    float left = -width(text) / 2;
    for (char character : text) {
        for (const std::vector<zqVec2>& line : at(character).lines) {
            for (const zqVec2& point : line)
                pen.add(place.middle + along * (left + point.x) + up * point.y);
            pen.draw(renderer);
        }
        left += at(character).width + m_gap;
    }
}

void zqClockText::drawTime(zqRendererOpenlase* renderer, zqDigitPen& pen, const zqDayTime& time, bool is24,
    bool hasSeconds, const Place& place) const
{
    constexpr float MarkerSize = 0.4f;
    constexpr float MarkerGap = 0.25f;
    zqTimeText text;
    text.number(time.shownHour(is24)).sign(':').number(time.minute);
    if (hasSeconds)
        text.sign(':').number(time.second);
    if (is24)
        return draw(renderer, pen, text, place);
    const std::string_view marker = time.hour < 12 ? "AM" : "PM";
    const float markerWidth = MarkerSize * width(marker);
    const float left = -(width(text) + MarkerGap + markerWidth) / 2;
    const float height = std::min(place.height, place.widest / (-2 * left));
    const zqVec2 textMiddle(left + width(text) / 2, 0);
    const zqVec2 markerMiddle(-left - markerWidth / 2, (MarkerSize - 1) / 2);
    draw(renderer, pen, text, {place.middle + textMiddle * height, height});
    draw(renderer, pen, marker, {place.middle + markerMiddle * height, height * MarkerSize});
}

zqTimeText& zqTimeText::number(int value)
{
    return sign(char('0' + value / 10 % 10)).sign(char('0' + value % 10));
}

zqTimeText& zqTimeText::sign(char character)
{
    if (m_length < m_text.size())
        m_text[m_length++] = character;
    return *this;
}
