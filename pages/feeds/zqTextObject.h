#pragma once

#include "zq3dTextLabelOne.h"
#include "zqFeedStyle.h"
#include "zqGlyphReader.h"
#include "zqTicker.h"

#include <memory>

class zqIldaObject;

/// Messages that run through the picture one by one, or stand in space, after the show of a logo if they have one.
/// Main thread, `innerDraw` aside; the owner's lock keeps the two apart.
class zqTextObject
{
public:
    zqTextObject();
    ~zqTextObject();

    void setStyle(const zqFeedStyle& style);
    /// An ILDA file, which plays once after the next start; empty for none.
    void setLogo(const QString& path);
    /// Other messages start with the first one.
    void setMessages(const QStringList& messages);
    /// The same ones with other letters run on where they are.
    void correctMessages(const QStringList& messages);
    void start();
    void stop();
    /// Whoever sees the text anew reads it from its beginning.
    void startOver() { m_isStartingOver = true; }
    /// Started, and its files are read. Under the owner's lock.
    bool isReady() const;
    void innerDraw(zqRendererOpenlase* renderer);

private:
    int font() const;
    void readGlyphs();
    void takeOver();
    void setLogoSpeed();
    bool isLogoPlaying() const;

    zqFeedStyle m_style;
    QStringList m_messages;
    bool m_isStale = false; ///< style and messages wait for their glyphs
    bool m_isNew = false; ///< the waiting messages are no correction
    bool m_isRunning = false;
    bool m_isStartingOver = false;
    std::unique_ptr<zqIldaObject> m_logo;
    zqTicker m_ticker;
    zq3dTextLabelOne m_label;
    zqGlyphReader m_glyphs;
};
