#pragma once

#include "zqVertexFrame.h"

#include <array>

/// The last stage before a device, with a state of its own for each: the beam never jumps faster than the mirrors
/// follow, never stands still at full power, and its colours arrive when the mirrors do.
class zqSafeOutput
{
public:
    static constexpr float MaxStep = 0.15f;           ///< position change a sample; lagging samples are dark
    static constexpr float StillDistance = 0.002f;    ///< a beam that stays within this stands still
    static constexpr float StillSeconds = 0.005f;     ///< before it fades
    static constexpr float StillBrightness = 0.1f;    ///< what it fades to
    static constexpr int MaxColorOffset = 9;          ///< samples

    void process(zqVertex& point, int frameModes, int colorOffset);
    void reset();

private:
    zqVertex m_last;
    zqVertex m_stillAt;
    int m_stillSamples = 0;
    std::array<zqVertex, MaxColorOffset + 1> m_history {};
    int m_historyIndex = 0;
};
