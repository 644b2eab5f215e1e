#include "zqAbstractText.h"

#include "zqSvgFontManager.h"

zqAbstractText::zqAbstractText(const QString& text, float fontSize, const zqVec2& position)
    : m_text(text)
    , m_position(position)
    , m_fontSize(fontSize)
{
}

template <typename T> void zqAbstractText::change(T& property, const T& value)
{
    if (property == value)
        return;
    property = value;
    m_isLaidOut = false;
    onLayoutChanged();
}

void zqAbstractText::setText(const QString& text)
{
    change(m_text, text);
}

void zqAbstractText::setPosition(const zqVec2& position)
{
    if (m_isLaidOut)
        m_layout.letters.translate(position - m_position);
    m_position = position;
    onLayoutChanged();
}

void zqAbstractText::setFont(int index)
{
    change(m_font, index);
}

void zqAbstractText::setFontSize(float size)
{
    change(m_fontSize, size);
}

void zqAbstractText::setLetterSpace(double factor)
{
    change(m_letterSpace, factor);
}

void zqAbstractText::setColor(unsigned color)
{
    m_color = color;
    if (m_isLaidOut)
        m_layout.letters.colorize(color);
    onLayoutChanged();
}

static zqBezierCurveObject placedLetter(const zqSvgFont::Glyph& glyph, float size, float x, unsigned color)
{
    zqBezierCurveObject letter;
    letter.setUnitedCoordinates(true);
    letter.add(glyph.paths);
    letter.scale(size);
    letter.translate({x, 0});
    letter.colorize(color);
    return letter;
}

const zqAbstractText::Layout& zqAbstractText::layout() const
{
    if (!m_isLaidOut)
        m_layout = layOut();
    m_isLaidOut = true;
    return m_layout;
}

zqAbstractText::Layout zqAbstractText::layOut() const
{
    Layout layout;
    if (const zqSvgFontManager* manager = zqSvgFontManager::instance()) {
        float x = 0;
        for (const auto& [index, character] : manager->spell(m_font, m_text)) {
            const zqSvgFont& font = manager->font(index);
            const auto glyph = font.glyph(character);
            if (!glyph->paths.empty())
                layout.letters.add(placedLetter(*glyph, m_fontSize, x, m_color));
            x += (glyph->width + font.interLetterSuffix() * float(m_letterSpace) / 2) * m_fontSize;
        }
    }
    const zqRect box = layout.letters.dim();
    layout.size = {box.width(), box.height()};
    layout.baseline = -box.bottom();
    layout.letters.translate(m_position - zqVec2(box.left(), box.bottom()));
    return layout;
}
