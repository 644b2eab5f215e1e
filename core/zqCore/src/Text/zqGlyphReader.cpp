#include "zqGlyphReader.h"

#include "zqSvgFontManager.h"

void zqGlyphReader::read(int font, const QStringList& texts)
{
    m_job.cancel();
    std::vector<zqSvgFontManager::Letter> missing;
    const zqSvgFontManager* manager = zqSvgFontManager::instance();
    if (manager)
        for (const QString& text : texts)
            for (const zqSvgFontManager::Letter& letter : manager->spell(font, text))
                if (!manager->font(letter.font).isRead(letter.character))
                    missing.push_back(letter);
    m_isDone = !manager || missing.empty();
    if (m_isDone)
        return;
    m_job.start(
        [fonts = manager->fonts(), missing] {
            for (const auto& [index, character] : missing)
                fonts[size_t(index)].glyph(character);
            return true;
        },
        [this](bool isDone) { m_isDone = isDone; });
}
