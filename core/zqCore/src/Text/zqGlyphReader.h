#pragma once

#include "zqJobAside.h"

#include <QStringList>

#include <atomic>

/// Reads the glyph files of texts that are about to be drawn, so that neither the window nor the beam waits for them.
class zqGlyphReader
{
public:
    /// Main thread. Takes the place of the texts before. Each is one that will be drawn: its font depends on the whole.
    void read(int font, const QStringList& texts);
    /// Whether all glyphs of the texts are there. Any thread.
    bool isDone() const { return m_isDone; }

private:
    std::atomic<bool> m_isDone{false};
    zqJobAside m_job; ///< the last member, so that it ends first
};
