#pragma once

#include "zqBezierCurveObject.h"

/// Several drawings that move together, for instance the letters of a text.
class zqBezierCurveFrame
{
public:
    zqBezierCurveFrame() = default;
    explicit zqBezierCurveFrame(std::vector<zqBezierCurveObject> objects)
        : m_objects(std::move(objects))
    {
    }

    const std::vector<zqBezierCurveObject>& objects() const { return m_objects; }
    bool isEmpty() const { return m_objects.empty(); }
    void add(zqBezierCurveObject object) { m_objects.push_back(std::move(object)); }
    void clear() { m_objects.clear(); }

    /// Bounding rectangle of all objects that hold curves; empty without any.
    zqRect dim() const;

    void translate(const zqVec2& by);
    /// About the origin, counter-clockwise.
    void rotate(float radians);
    void scale(float factor);
    void colorize(unsigned color);

private:
    std::vector<zqBezierCurveObject> m_objects;
};
