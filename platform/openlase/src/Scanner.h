#pragma once

#include "Drawing.h"

#include <cstddef>

namespace openlase {

/// Moves the beam over a drawing: in which order, how fast, where it waits in the dark and where it dwells.
class Scanner
{
public:
    bool reserve(int maxPoints);
    /// Gives at least minPoints (dark ones fill up) and at most what was reserved.
    void scan(const Drawing& drawing, int minPoints, int maxFrameLength);
    const std::vector<OLPoint>& points() const { return m_points; }

private:
    /// A stroke on the beam's way.
    struct Leg
    {
        int stroke = 0;
        bool isReversed = false;
    };
    /// How fast a frame is drawn, as a factor on all speeds, and how long it gets.
    struct Pace
    {
        float haste = 1;
        int points = 0;
    };
    class Path;
    class Counter;
    class Writer;

    void planRoute(const Drawing& drawing);
    void orderNearest(const Drawing& drawing, size_t from, size_t to);
    Pace choosePace(const Drawing& drawing, int maxFrameLength) const;
    Pace tryPace(const Drawing& drawing, float haste) const;
    template <class Beam> void follow(const Drawing& drawing, float haste, Beam& beam) const;
    template <class Beam> void visitPoints(const Path& path, Beam& beam) const;
    template <class Beam>
    void followLine(const Path& path, const OLRenderParams& params, float haste, Beam& beam) const;
    int pointsFor(float length, float density) const;

    size_t m_maxPoints = 0;
    std::vector<OLPoint> m_points;
    std::vector<Leg> m_route;
    OLPoint m_position; ///< where the last frame left the beam
};

} // namespace openlase
