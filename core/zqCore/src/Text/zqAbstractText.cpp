#include "zqAbstractText.h"

#include "zqSvgFontManager.h"

zqAbstractText::zqAbstractText(const QString& text, float fontSize, const zqVec2& position)
    : m_text(text)
    , m_position(position)
    , m_fontSize(fontSize)
{
    layOut();
}

void zqAbstractText::setText(const QString& text)
{
    if (m_text == text)
        return;
    m_text = text;
    layOut();
}

void zqAbstractText::setPosition(const zqVec2& position)
{
    m_frame.translate(position - m_position);
    m_position = position;
    onLayoutChanged();
}

void zqAbstractText::setFont(int index)
{
    m_font = index;
    layOut();
}

void zqAbstractText::setFontSize(float size)
{
    m_fontSize = size;
    layOut();
}

void zqAbstractText::setLetterSpace(double factor)
{
    m_letterSpace = factor;
    layOut();
}

void zqAbstractText::setColor(unsigned color)
{
    m_color = color;
    m_frame.colorize(color);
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

void zqAbstractText::layOut()
{
    m_frame.clear();
    if (const zqSvgFontManager* manager = zqSvgFontManager::instance()) {
        const zqSvgFont& font = manager->font(m_font);
        const float gap = font.interLetterSuffix() * float(m_letterSpace) * m_fontSize / 2;
        float x = 0;
        for (const uint character : m_text.toUcs4()) {
            const auto glyph = font.glyph(character);
            if (!glyph->paths.empty())
                m_frame.add(placedLetter(*glyph, m_fontSize, x, m_color));
            x += glyph->width * m_fontSize + gap;
        }
    }
    const zqRect box = m_frame.dim();
    m_size = {box.width(), box.height()};
    m_baseline = -box.bottom();
    m_frame.translate(m_position - zqVec2(box.left(), box.bottom()));
    onLayoutChanged();
}
