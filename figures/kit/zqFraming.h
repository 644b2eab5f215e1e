#pragma once

#include "zqFollow.h"
#include "zqVec2.h"

/// Follows a figure that wanders off, as a camera would: it stays in the middle, and in the picture.
class zqFraming
{
public:
    /// For each point that is drawn, where it would show without the framing.
    void see(float x, float y)
    {
        m_seen.low = {std::min(m_seen.low.x, x), std::min(m_seen.low.y, y)};
        m_seen.high = {std::max(m_seen.high.x, x), std::max(m_seen.high.y, y)};
    }
    /// Once a frame. The figure may grow with each beat: the view becomes narrower only slowly.
    void move(float seconds)
    {
        constexpr float CentringSeconds = 0.4f;
        constexpr float NarrowingSeconds = 0.9f;
        const auto [low, high] = m_seen;
        m_seen = {};
        if (low.x > high.x)
            return;
        const zqVec2 middle = (low + high) * 0.5f;
        if (m_reach == 0)
            m_middle = middle; // it begins where the figure does
        follow(m_middle.x, middle.x, seconds, CentringSeconds);
        follow(m_middle.y, middle.y, seconds, CentringSeconds);
        const float reach
            = std::max({high.x - m_middle.x, m_middle.x - low.x, high.y - m_middle.y, m_middle.y - low.y});
        follow(m_reach, reach, seconds, NarrowingSeconds);
        m_reach = std::max(m_reach, reach);
    }
    const zqVec2& middle() const { return m_middle; }
    float times() const { return m_reach > Edge ? Edge / m_reach : 1; }

private:
    static constexpr float Edge = 0.92f;

    struct Bounds
    {
        zqVec2 low{1e9f, 1e9f};
        zqVec2 high{-1e9f, -1e9f};
    };
    Bounds m_seen; ///< of this frame
    zqVec2 m_middle;
    float m_reach = 0; ///< from there
};
