#pragma once

#include "zqFollow.h"

/// Enlarges a figure that shrinks by itself, so that it fills the picture at all times.
class zqZoom
{
public:
    /// For each part that is drawn: how far it reaches from the middle without the zoom.
    void see(float distance) { m_reach = std::max(m_reach, distance); }
    /// Once a frame: glides to where the figure reaches as far as wanted, and keeps it in the picture on the way.
    void move(float wantedReach, float seconds)
    {
        constexpr float Most = 3;
        constexpr float Edge = 0.97f;
        constexpr float Time = 0.2f; // seconds
        if (m_reach > 0) {
            follow(m_times, std::clamp(wantedReach / m_reach, 1.0f, Most), seconds, Time);
            m_times = std::min(m_times, std::max(1.0f, Edge / m_reach));
        }
        m_reach = 0;
    }
    float times() const { return m_times; }

private:
    float m_times = 1;
    float m_reach = 0; ///< in this frame
};
