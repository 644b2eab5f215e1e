#pragma once

#include "zqBezierPath.h"

#include <QString>

#include <memory>

/// A vector font: one SVG file per character in a folder of the resources. Glyphs are read on first use and shared
/// by all copies of the font; every operation may be called from any thread.
class zqSvgFont
{
public:
    /// A glyph whose origin lies on the baseline; 1 is the font size.
    struct Glyph
    {
        std::vector<zqBezierPath> paths;
        float width = 0; ///< from its left side to where the gap to the next letter begins
    };

    /// A counter-only font holds digits and little else. The suffix is the gap between letters, in half font sizes.
    zqSvgFont(const QString& title, const QString& prefix, bool isCounterOnly, float interLetterSuffix);

    const QString& title() const { return m_title; }
    const QString& prefix() const { return m_prefix; }
    bool isCounterOnly() const { return m_isCounterOnly; }
    float interLetterSuffix() const { return m_interLetterSuffix; }

    /// Where the folder "svg/fonts" lies; set by the manager that takes the font.
    void setResourceDir(const QString& dir) { m_resourceDir = dir; }
    /// An unknown character has no paths and only advances.
    std::shared_ptr<const Glyph> glyph(uint character) const;
    bool has(uint character) const;
    /// Whether the glyph needs no file any more.
    bool isRead(uint character) const;

private:
    struct Cache;

    QString dir() const;

    QString m_title;
    QString m_prefix;
    QString m_resourceDir;
    bool m_isCounterOnly = false;
    float m_interLetterSuffix = 0;
    std::shared_ptr<Cache> m_cache;
};
