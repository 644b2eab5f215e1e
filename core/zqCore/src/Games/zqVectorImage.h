#pragma once

#include "zqVec2.h"

#include <vector>

class zqRendererOpenlase;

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

    struct Box
    {
        float left = -0.07f;
        float top = 0.14f;
        float right = 0.07f;
        float bottom = 0;
    };

    std::vector<Polyline> polylines;
    Box box;

    void clear() { polylines.clear(); }
    /// Starts a stroke.
    void begin() { polylines.emplace_back(); }
    /// Adds a point to the last stroke; repeats hold the beam there.
    void add(float x, float y, unsigned color, int repeat = 1);

    /// Draws every stroke at a position, each point `repeat` times.
    void draw(
        zqRendererOpenlase* renderer, const zqVec2& position, unsigned ownerColor = 0xFFFFFF, int repeat = 1) const;
};
