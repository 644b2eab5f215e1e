#include "zqSvgFontManager.h"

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
