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
    explicit zqSvgFontManager(const QString& resourceDir, QObject* parent = nullptr);
    ~zqSvgFontManager() override;
    /// The living manager that texts take their glyphs from; null without one.
    static zqSvgFontManager* instance();

    void addFont(const zqSvgFont& font);
    const std::vector<zqSvgFont>& fonts() const { return m_fonts; }
    /// Font 0 for an index outside the list.
    const zqSvgFont& font(int index) const;

    QStringList titles(bool skipCounterOnly) const;
    /// The first counter-only font, -1 when there is none.
    int counterFontIndex() const;

private:
    QString m_resourceDir;
    std::vector<zqSvgFont> m_fonts;
};
