#pragma once

#include "SoftOutline.h"
#include "zqBezierPath.h"
#include "zqRect.h"

/// One frame of a drawing, made from back to front: what is solid hides the lines behind it.
/// Coordinates run from -1 to 1, y up; angles are in degrees, counter-clockwise.
class Sketch
{
public:
    using Points = std::vector<zqVec2>;
    enum Kind
    {
        Open,
        Closed,
        Solid, ///< closed, and hides what is behind
        Cover ///< hides without a line of its own
    };

    void clear();

    /// @name The pen
    void setColor(unsigned color) { m_color = zqGradient({}, {}, {{0, color}}); }
    /// Changes along the way between two places.
    void setColors(unsigned fromColor, const zqVec2& from, unsigned toColor, const zqVec2& to);
    void push() { m_places.push_back(m_places.back()); }
    void pop();
    void move(const zqVec2& by);
    void turn(float degrees);
    void scale(float x, float y);

    /// @name Lines
    void addLine(const Points& points, Kind kind);
    /// Passes smoothly through the points; one that is given twice is a corner.
    void addCurve(const Points& points, Kind kind);
    void addEllipse(const zqVec2& center, float radiusX, float radiusY, Kind kind);
    /// Where another part of the body joins, the outline is left open: circles of a centre and a radius.
    void addBody(const std::vector<Limb>& limbs, float softness, const std::vector<Limb>& openings);
    /// A standing beam, for as long as so many points take.
    void addDot(const zqVec2& at, int points);
    /// Makes standing beams as bright as they can be: together with the lines they fill a frame of so many points.
    void brightenDots(int framePoints);

    /// What is left to see, in an order that suits the beam.
    std::vector<zqBezierPath> paths() const;

private:
    /// Maps a point to (a x + b y + c, d x + e y + f).
    struct Place
    {
        float a = 1, b = 0, c = 0, d = 0, e = 1, f = 0;
        zqVec2 map(const zqVec2& p) const { return {a * p.x + b * p.y + c, d * p.x + e * p.y + f}; }
    };
    struct Stroke
    {
        Points line;
        zqGradient color;
        int restPoints = 0; ///< more than 0: a dot
        size_t solidsBehind = 0; ///< how many of the solids can't hide it
    };
    struct SolidShape
    {
        Points outline;
        zqRect box;
        bool contains(const zqVec2& p) const;
    };

    void add(Points line, Kind kind);
    bool isHidden(const zqVec2& p, size_t solidsBehind) const;
    void addVisible(const Stroke& stroke, std::vector<Stroke>& visible) const;

    std::vector<Place> m_places{Place()};
    zqGradient m_color;
    std::vector<Stroke> m_strokes;
    std::vector<SolidShape> m_solids;
};
