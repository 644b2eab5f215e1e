#pragma once

#include "zqJobAside.h"

#include <QString>

#include <atomic>

/// Reads the glyph files of a text that is about to be drawn, so that neither the window nor the beam waits for them.
class zqGlyphReader
{
public:
    /// Main thread. Takes the place of the text before.
    void read(int font, const QString& text);
    /// Whether all glyphs of the text are there. Any thread.
    bool isDone() const { return m_isDone; }

private:
    std::atomic<bool> m_isDone{false};
    zqJobAside m_job; ///< the last member, so that it ends first
};
