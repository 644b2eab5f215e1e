#pragma once

#include "Score.h"

/// A point in front of the wall, z towards the viewer.
struct Point3
{
    double x = 0;
    double y = 0;
    double z = 0;
};

/// Turned about the vertical and then the horizontal axis, in turns, and seen from a short distance.
Point seen(Point3 point, double aboutY, double aboutX = 0);

/// A line through the points, with corners or as a soft curve. The beam runs along it at an even speed.
class Drawing
{
public:
    /// Adds a stroke. The beam jumps to it from the end of the one before.
    Drawing& line(const std::vector<Point3>& points);
    Drawing& curve(const std::vector<Point3>& points);

    /// The place after a part of the whole way, 0 to 1.
    Point3 at(double part) const;

private:
    std::vector<Point3> m_points;
    std::vector<double> m_way; ///< up to each point; a jump takes none
};
