#pragma once

#include <deque>

/// The rings of a tube, at equal distances of 1, that come nearer. The first one has passed the player, the others lie
/// ahead.
template <class Ring> class zqTubeRings
{
public:
    explicit zqTubeRings(int count)
        : m_rings(size_t(count))
    {
    }

    /// Moves them by less than 1. Returns whether one has reached the player now: it is the first, and the last is new.
    bool approach(float way)
    {
        m_way += way;
        if (m_way < 1)
            return false;
        m_way -= 1;
        m_rings.pop_front();
        m_rings.emplace_back();
        return true;
    }

    int count() const { return int(m_rings.size()); }
    float depth(int index) const { return float(index) - m_way; }
    Ring& operator[](int index) { return m_rings[size_t(index)]; }
    const Ring& operator[](int index) const { return m_rings[size_t(index)]; }
    Ring& first() { return m_rings.front(); }
    Ring& last() { return m_rings.back(); }

private:
    std::deque<Ring> m_rings;
    float m_way = 0; ///< since the first one passed
};
