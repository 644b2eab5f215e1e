#include "zqSvgFontManager.h"

#include <QVector>

#include <algorithm>

static zqSvgFontManager* s_fontManager = nullptr;

zqSvgFontManager::zqSvgFontManager(const QString& resourceDir, QObject* parent)
    : QObject(parent)
    , m_resourceDir(resourceDir)
{
    addFont(zqSvgFont("Roboto", "roboto", false, 0.36f));
    s_fontManager = this;
}

zqSvgFontManager::~zqSvgFontManager()
{
    if (s_fontManager == this)
        s_fontManager = nullptr;
}

zqSvgFontManager* zqSvgFontManager::instance()
{
    return s_fontManager;
}

void zqSvgFontManager::addFont(const zqSvgFont& font)
{
    m_fonts.push_back(font);
    m_fonts.back().setResourceDir(m_resourceDir);
}

const zqSvgFont& zqSvgFontManager::font(int index) const
{
    return m_fonts[index >= 0 && index < int(m_fonts.size()) ? size_t(index) : 0];
}

/// Accents come with their letters; marks that no letter took, joiners and the like would only tear words apart.
static QVector<uint> seenCharacters(const QString& text)
{
    QVector<uint> characters = text.normalized(QString::NormalizationForm_C).toUcs4();
    const auto isUnseen = [](uint character) {
        const QChar::Category category = QChar::category(character);
        return category == QChar::Mark_NonSpacing || category == QChar::Mark_Enclosing
            || category == QChar::Other_Format;
    };
    characters.erase(std::remove_if(characters.begin(), characters.end(), isUnseen), characters.end());
    return characters;
}

std::vector<zqSvgFontManager::Letter> zqSvgFontManager::spell(int font, const QString& text) const
{
    const QVector<uint> characters = seenCharacters(text);
    const auto isOnlyIn = [this](int one, int other, uint character) {
        return this->font(one).has(character) && !this->font(other).has(character);
    };
    int first = &this->font(font) == &m_fonts.front() ? 0 : font;
    int second = 0;
    if (std::any_of(characters.begin(), characters.end(),
            [&](uint character) { return QChar::isLetter(character) && isOnlyIn(0, font, character); }))
        std::swap(first, second);

    std::vector<Letter> letters;
    letters.reserve(size_t(characters.size()));
    for (const uint character : characters)
        letters.push_back({isOnlyIn(second, first, character) ? second : first, character});
    return letters;
}

QStringList zqSvgFontManager::titles(bool skipCounterOnly) const
{
    QStringList titles;
    for (const zqSvgFont& font : m_fonts)
        if (!skipCounterOnly || !font.isCounterOnly())
            titles.append(font.title());
    return titles;
}

int zqSvgFontManager::counterFontIndex() const
{
    for (size_t i = 0; i < m_fonts.size(); ++i)
        if (m_fonts[i].isCounterOnly())
            return int(i);
    return -1;
}
