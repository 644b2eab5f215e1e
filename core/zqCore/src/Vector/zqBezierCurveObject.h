#pragma once

#include "zqBezierPath.h"

/// A vector drawing: paths in laser coordinates (-1 to 1) or, when marked so, in united ones (0 to 1).
class zqBezierCurveObject
{
public:
    zqBezierCurveObject() = default;
    explicit zqBezierCurveObject(std::vector<zqBezierPath> paths)
        : m_paths(std::move(paths))
    {
    }

    const std::vector<zqBezierPath>& data() const { return m_paths; }
    bool isEmpty() const { return m_paths.empty(); }
    /// Number of curves over all paths.
    int totalPoints() const;
    /// Appends the paths as they are.
    void add(const std::vector<zqBezierPath>& paths);

    /// Converts the paths when the flag changes.
    void setUnitedCoordinates(bool united);
    bool unitedCoordinates() const { return m_isUnited; }

    /// Bounding rectangle in the object's own coordinates, measured once.
    const zqRect& dim() const;

    void translate(const zqVec2& by);
    /// About the origin.
    void scale(float factor) { scale(factor, factor); }
    void scale(float x, float y);
    void rotate(float radians);
    /// Puts the lower left corner of the bounds on a point.
    void moveTo(const zqVec2& point);
    /// One colour for every path; gradients go.
    void colorize(unsigned color);

    /// Set by readers that had to leave out curves beyond their limit.
    bool isCut() const { return m_isCut; }
    void setCut(bool cut) { m_isCut = cut; }

private:
    std::vector<zqBezierPath> m_paths;
    mutable zqRect m_dim;
    mutable bool m_isDimKnown = false;
    bool m_isUnited = false;
    bool m_isCut = false;
};
