#include "zqGlyphReader.h"

#include "zqSvgFontManager.h"

void zqGlyphReader::read(int font, const QString& text)
{
    m_job.cancel();
    const zqSvgFontManager* fonts = zqSvgFontManager::instance();
    m_isDone = !fonts || fonts->font(font).isRead(text);
    if (!fonts || m_isDone)
        return;
    m_job.start(
        [font = fonts->font(font), text] {
            for (const uint character : text.toUcs4())
                font.glyph(character);
            return true;
        },
        [this](bool isDone) { m_isDone = isDone; });
}
