#pragma once

#include "zqVertexFrame.h"

#include <array>
#include <cstddef>

class zqDeadzoneFilter;

/// The last stage before a device, with a state of its own for each: the beam never jumps faster than the mirrors
/// follow, never stands still at full power, and its colours arrive when the mirrors do.
class zqSafeOutput
{
public:
    static constexpr float MaxStep = 0.15f; ///< position change a point; lagging points are dark
    static constexpr float SpotSize
        = 0.01f; ///< about the beam's own width on a wall: what moves within it stands still
    static constexpr float StillPoints = 150; ///< lit points on a spot before it fades: 5 ms
    static constexpr float FadePoints = 150; ///< that the fading takes
    static constexpr float StillBrightness = 0.1f; ///< what it fades to
    static constexpr int MaxColorOffset = 9; ///< points
    static constexpr float DashPoints = 10; ///< lit in a row where a TTL laser is dimmed: it follows them easily

    /// The points of one device in their order, across frames. The color offset is the number of points that colours
    /// come later than positions, or earlier when it is negative. The zones are those that the points have passed.
    /// A TTL laser knows only on and off.
    void process(zqVertexFrame& frame, int frameModes, int colorOffset, const zqDeadzoneFilter* zones = nullptr,
        bool isTtl = false);

private:
    static void limitSpeed(zqVertexFrame& frame, zqVertex last);
    void dimStillBeam(zqVertexFrame& frame);
    void shiftColors(zqVertexFrame& frame, int offset);
    void cutIntoDashes(zqVertexFrame& frame);

    zqVertex m_last; ///< where the mirrors are
    zqVertex m_lastShifted; ///< the same behind the colour offset
    zqVertex m_spot; ///< middle of the spot that the beam is on
    float m_spotLight = 0; ///< lit points that fell on it
    float m_dashLight = 0; ///< points to be lit, of the dimmed ones so far
    bool m_isInDash = false;
    std::array<zqVertex, MaxColorOffset + 1> m_history{};
    size_t m_historyIndex = 0;
};
