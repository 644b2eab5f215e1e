#include "zqGlyphReader.h"

#include "zqSvgFontManager.h"

void zqGlyphReader::read(int font, const QStringList& texts)
{
    m_job.cancel();
    const zqSvgFontManager* manager = zqSvgFontManager::instance();
    if (!manager) {
        m_isDone = true;
        return;
    }
    std::vector<zqSvgFontManager::Letter> missing;
    for (const QString& text : texts)
        for (const zqSvgFontManager::Letter& letter : manager->spell(font, text))
            if (!manager->font(letter.font).isRead(letter.character))
                missing.push_back(letter);
    m_isDone = missing.empty();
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
