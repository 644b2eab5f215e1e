#pragma once

#include "openlase.h"

#include <QString>

#include <optional>
#include <vector>

/// What the tools of the drawing page make of the places where the pointer was. Points are in laser coordinates, their
/// colours as `QColor::rgb` gives them.

/// One stroke.
using PointVector = std::vector<OLPoint>;

/// A hue that runs on with every use, from that of the given colour or else of the first one painted. Shapes on the
/// colour wheel have it in place of their own; white stays white.
class RunningHue
{
public:
    RunningHue() = default;
    explicit RunningHue(uint32_t color);

    /// The colour with the hue of now, which then goes on by some degrees.
    uint32_t paint(uint32_t color, int step);

private:
    std::optional<int> m_hue; ///< degrees; -1 after a colour without one
};

/// A place that a line or a curve goes through.
struct PathAnchor
{
    PathAnchor(const OLPoint& point, bool isOnWheel)
        : point(point)
        , handle(point)
        , isOnWheel(isOnWheel)
    {
    }

    OLPoint point;
    OLPoint handle; ///< where the pointer was dragged to from here: the curve leaves in this direction
    bool isOnWheel; ///< the way that leads here
    bool isReachedStraight = false; ///< whatever the handles say
};

/// Straight between anchors that were clicked, curved beside those that were dragged.
PointVector drawPath(const std::vector<PathAnchor>& anchors);

/// @name Between opposite corners; empty while they are one place
PointVector drawRectangle(const OLPoint& start, const OLPoint& end, bool isOnWheel);
PointVector drawEllipse(const OLPoint& start, const OLPoint& end, bool isOnWheel);

/// A text on the colour wheel. The place of its lower left corner is in united coordinates (0 to 1, y up), the size a
/// factor, the font an index of the font manager.
std::vector<PointVector> drawText(const QString& text, float size, int font, const OLPoint& place);
