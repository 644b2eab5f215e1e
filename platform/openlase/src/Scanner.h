#pragma once

#include "Drawing.h"

#include <cstddef>

namespace openlase {

/// Moves the beam over a drawing: in which order, how fast and how often, where it waits in the dark and where it
/// dwells.
class Scanner
{
public:
    /// In points.
    struct FrameLength
    {
        int least = 1; ///< a short frame is drawn slower and again, until its time is used
        int longest = 0; ///< above it a frame is drawn faster; 0: as many as fit
        int steady = 1; ///< at which the eye sees no flicker
        int flickering = 1; ///< up to it a frame is rather longer than thinned
    };

    bool reserve(int maxPoints);
    /// Gives at most the points that were reserved.
    void scan(const Drawing& drawing, const FrameLength& length);
    const std::vector<OLPoint>& points() const { return m_points; }
    /// How often they show the drawing.
    int passes() const { return m_passes; }

private:
    /// A stroke on the beam's way.
    struct Leg
    {
        int stroke = 0;
        bool isReversed = false;
    };
    /// How a frame's time is spent.
    struct Pace
    {
        float haste = 1; ///< factor on all speeds
        float light = 1; ///< lit points for each one asked for; below 1 for waits and dwells alone
        int points = 0; ///< that the frame gets

        int stay(int asked, uint32_t color) const;
        int wait(int asked, float jump) const;
        float shortcut() const;
    };
    /// By what the points of a curve are spread evenly.
    enum class Measure
    {
        Length,
        Vertices
    };
    class Path;
    class Counter;
    class Writer;

    void planRoute(const Drawing& drawing);
    void orderNearest(const Drawing& drawing, size_t from, size_t to);
    static std::vector<Leg> rank(const Drawing& drawing);
    Pace thinOut(const Drawing& drawing, int longest);
    void draw(const Drawing& drawing, const Pace& pace, Writer& writer);
    Pace brighten(const Drawing& drawing, const Pace& asked, int room, float most) const;
    Pace hurry(const Drawing& drawing, const Pace& asked, int longest) const;
    Pace fill(const Drawing& drawing, Pace fits, Pace exceeds, int room) const;
    Pace tryPace(const Drawing& drawing, float haste, float light) const;
    template <class Beam> void follow(const Drawing& drawing, const Pace& pace, Beam& beam) const;
    template <class Beam>
    void followStroke(const Path& path, const OLRenderParams& params, const Pace& pace, Beam& beam) const;
    static bool isRest(const Path& path, int to);
    static int endOfWay(const Path& path, int from, float onDensity, float shortcut);
    int pointsFor(float length, float density) const;

    size_t m_maxPoints = 0;
    std::vector<OLPoint> m_points;
    std::vector<Leg> m_route;
    OLPoint m_position; ///< where the last frame left the beam
    int m_passes = 1;
    float m_light = 1; ///< of the last frame, in times the points asked for
};

} // namespace openlase
