#pragma once

#include "zqVec2.h"

#include <vector>

/// A linear gradient between two points; beyond its ends the end colours hold.
class zqGradient
{
public:
    struct Stop
    {
        float offset = 0; ///< 0 at start to 1 at end
        unsigned color = 0; ///< 0xRRGGBB
    };

    zqGradient() = default;
    /// Stops are kept in ascending order of their offset.
    zqGradient(const zqVec2& start, const zqVec2& end, std::vector<Stop> stops);

    bool isValid() const { return !m_stops.empty(); }
    /// Colour of a point, by its projection onto the line from start to end.
    unsigned getColor(float x, float y) const;

    const zqVec2& start() const { return m_start; }
    const zqVec2& end() const { return m_end; }
    const std::vector<Stop>& stops() const { return m_stops; }

    void translate(const zqVec2& by);
    void scale(float x, float y);
    void rotate(float radians);

private:
    zqVec2 m_start;
    zqVec2 m_end;
    std::vector<Stop> m_stops;
};
