#pragma once

#include "zqBezierPath.h"

#include <QImage>
#include <QRectF>

class QPainterPath;

/// Remembers which shape of a drawing lies on top at each place, to leave out the lines that others hide.
class zqSvgCover
{
public:
    explicit zqSvgCover(const QRectF& page);

    /// An opaque shape whose outline are the paths from `first` up to `end`. They come in the order of painting.
    void add(const QPainterPath& area, size_t first, size_t end);

    /// The path is no longer in the drawing. Its shape still covers.
    void forgetPath(size_t path);

    /// The paths without what is hidden. The beam takes no longer for them: where it would, short stretches between
    /// seen ones stay.
    std::vector<zqBezierPath> seen(const std::vector<zqBezierPath>& paths) const;

private:
    /// Part of a path, in curves: 2.5 is the middle of the third one.
    struct Stretch
    {
        float from = 0;
        float to = 0;
    };
    using Stretches = std::vector<Stretch>;

    bool isSeen(const zqVec2& point, int level) const;
    Stretches seenStretches(const zqBezierPath& path, int level) const;
    std::vector<zqBezierPath> seenParts(const zqBezierPath& path, const Stretches& seen, float shortestGap) const;
    float cost(const std::vector<zqBezierPath>& paths) const;

    float m_side = 0; ///< of the square, in the page's units
    zqVec2 m_corner; ///< its upper left one
    QImage m_top; ///< the level of what lies on top, 0 for the ground
    std::vector<int> m_levels; ///< of each path: even for a shape that covers, odd for lines between two of them
};
