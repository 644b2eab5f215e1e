#pragma once

#include "zqLogoTextObject.h"
#include "zqTextObject.h"

#include <QVariant>

/// Shows what one service of an info page has to tell: messages, or a counter. Main thread, `innerDraw` aside; the
/// owner's lock keeps the two apart.
class zqFeedObject
{
public:
    /// Text, a list of texts, a `zqCounterInfo` or a `zqNewsInfo`; anything else changes nothing.
    /// A correction of the messages on show runs on where they are.
    void setInfo(const QVariant& info, bool isCorrection);
    void setStyle(const zqFeedStyle& style);
    void start();
    void stop();
    /// Starts, with the running message at its beginning.
    void startOver();
    /// Started, and its files are read.
    bool isReady() const { return m_isCounterShown ? m_counter->isReady() : m_text.isReady(); }
    void innerDraw(zqRendererOpenlase* renderer);

    /// In at most six characters: "9999", "23.5K", "2.50M".
    static QString shortCount(int count);

private:
    void styleCounter();

    zqFeedStyle m_style;
    zqTextObject m_text;
    std::unique_ptr<zqLogoTextObject> m_counter; ///< null until the first one comes
    bool m_isCounterShown = false;
    bool m_isRunning = false;
};
