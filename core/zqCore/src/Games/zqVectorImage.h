#pragma once

#include "zqPose.h"
#include "zqRect.h"

#include <functional>
#include <vector>

class zqRendererOpenlase;

/// Colours a picture while it is drawn, by the colour in its file and the place in the picture. A file may number its
/// colours, #000001 and so on, for a paint to look up.
using zqPaint = std::function<unsigned(unsigned color, const zqVec2& place)>;

/// A small picture of coloured strokes. Points are offsets from whoever draws it.
class zqVectorImage
{
public:
    /// Stands for the colour of whoever draws the picture.
    static constexpr unsigned OwnerColor = 0x605060;

    struct Point
    {
        float x;
        float y;
        unsigned color;
    };
    using Polyline = std::vector<Point>;

    std::vector<Polyline> polylines;
    zqRect box{-0.07f, 0, 0.14f, 0.14f};

    void clear() { polylines.clear(); }
    /// Starts a stroke.
    void begin() { polylines.emplace_back(); }
    /// Adds a point to the last stroke; repeats hold the beam there.
    void add(float x, float y, unsigned color, int repeat = 1);

    void draw(zqRendererOpenlase* renderer, const zqPose& pose, unsigned ownerColor = 0xFFFFFF) const;
    void draw(zqRendererOpenlase* renderer, const zqPose& pose, const zqPaint& paint) const;
};
