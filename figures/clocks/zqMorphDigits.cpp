#include "zqMorphDigits.h"

#include "zqBezierCurve.h"

/// Where each digit's box begins, in halves of its units: a gap parts the pairs.
static constexpr std::array<float, 6> Lefts = {0, 150, 400, 550, 800, 950};
static constexpr float Scale = 0.00085f; ///< laser units of a numeral's one
static constexpr zqVec2 Middle = {1185, 234}; ///< of all digits
static constexpr zqVec2 NumeralMiddle = {221, 234};
static constexpr int PiecesOfStroke = 14;

zqMorphDigits::zqMorphDigits(const NumeralScript& script)
    : m_script(script)
{
    m_pen.setColorEffect(zqBezierCurveDrawer::Gradient);
    m_pen.setBox({-1, -0.25f, 2, 0.5f});
}

void zqMorphDigits::draw(
    zqRendererOpenlase* renderer, const std::array<zqTimeDigit, TimePlaces>& digits, zqTimePlace first)
{
    for (size_t i = 0; i < Lefts.size(); ++i)
        drawDigit(renderer, digits[first + i], Lefts[i]);
}

/// Strokes that only the next numeral has come with it; those that it lacks go dark on their way to its last one.
void zqMorphDigits::drawDigit(zqRendererOpenlase* renderer, const zqTimeDigit& digit, float left)
{
    const int fromCount = m_script.numerals[digit.value].strokeCount;
    const int toCount = m_script.numerals[digit.other].strokeCount;
    const float way = digit.likeness * digit.likeness * digit.likeness;
    for (int i = 0; i < fromCount; ++i) {
        const zqVec2* a = m_script.stroke(digit.value, i);
        const zqVec2* b = m_script.stroke(digit.other, std::min(i, toCount - 1));
        const auto place = [&](int point) {
            const zqVec2 p = a[point] + (b[point] - a[point]) * way;
            const zqVec2 placed = NumeralMiddle + (p - NumeralMiddle) * m_script.size + zqVec2(2 * left, 0) - Middle;
            return zqVec2(placed.x, -placed.y) * Scale;
        };
        const zqBezierCurve stroke(place(0), place(3), place(1), place(2));
        for (int k = 0; k <= PiecesOfStroke; ++k)
            m_pen.add(stroke.getPoint(float(k) / PiecesOfStroke));
        if (!m_script.areStrokesJoined)
            m_pen.draw(renderer, i >= toCount ? 1 - way : 1);
    }
    if (m_script.areStrokesJoined)
        m_pen.draw(renderer);
}
