#pragma once

#include "zqSvgFont.h"

#include <QObject>
#include <QStringList>

/// The list of vector fonts, addressed by their index. The first one is always there; the others are added at
/// start-up, before any text is drawn.
class zqSvgFontManager : public QObject
{
    Q_OBJECT
public:
    struct Letter
    {
        int font;
        uint character;
    };

    explicit zqSvgFontManager(const QString& resourceDir, QObject* parent = nullptr);
    ~zqSvgFontManager() override;
    /// The living manager that texts take their glyphs from; null without one.
    static zqSvgFontManager* instance();

    void addFont(const zqSvgFont& font);
    const std::vector<zqSvgFont>& fonts() const { return m_fonts; }
    /// Font 0 for an index outside the list.
    const zqSvgFont& font(int index) const;
    /// What is seen of a text, in the font or, as far as that lacks it, in font 0. Letters of two fonts don't go
    /// together: if one is lacking, the whole text changes. Any thread.
    std::vector<Letter> spell(int font, const QString& text) const;

    QStringList titles(bool skipCounterOnly) const;
    /// The first counter-only font, -1 when there is none.
    int counterFontIndex() const;

private:
    QString m_resourceDir;
    std::vector<zqSvgFont> m_fonts;
};
