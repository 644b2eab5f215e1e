#pragma once

#include "zq3dTextLabelOne.h"
#include "zqGlyphReader.h"

#include <QImage>

#include <memory>

class zqAnimationBpmDrawer;

/// An emblem with a short text to its right, both in the middle of the picture and as large as it has room for. Files
/// are read from `start` on, on another thread. Main thread, `innerDraw` aside; the owner's lock keeps the two apart.
class zqLogoTextObject
{
public:
    /// The path of an SVG file or of a vector animation; may be empty.
    explicit zqLogoTextObject(const QString& logo = {});
    ~zqLogoTextObject();

    /// A file that is neither changes nothing.
    void setLogo(const QString& path);
    void setText(const QString& text);
    void set3d(bool is3d, bool isRotating);
    void setColorMode(int mode);
    /// Sizes and gaps are those that suit digits in this font.
    void setFontFamily(int font);

    void start();
    void stop();
    /// Started, and its files are read.
    bool isReady() const { return m_isRunning && isRead(); }
    void innerDraw(zqRendererOpenlase* renderer);
    /// The emblem alone; null without one. Any thread.
    QImage createPreview() const;

private:
    void readFiles();
    bool isRead() const;
    void place();
    void drawLogo(zqRendererOpenlase* renderer) const;

    QString m_logoPath;
    QString m_text;
    int m_font = 0;
    bool m_is3d = false;
    bool m_isRunning = false;
    bool m_isStale = true; ///< text, font or emblem have changed since they were placed
    float m_logoX = 0; ///< of its middle, laser units
    float m_logoScale = 0;
    zqBezierCurveDrawer m_logoDrawer;
    std::unique_ptr<zqAnimationBpmDrawer> m_animation; ///< null for other emblems
    zqTextLabel m_label;
    zq3dTextLabelOne m_labelInSpace;
    zqGlyphReader m_glyphs;
    zqBezierCurveObject m_logo;
    std::atomic<bool> m_isLogoRead{false};
    zqJobAside m_logoJob; ///< the last member, so that it ends first
};
