#pragma once

#include "openlase.h"

#include <vector>

namespace openlase {

/// A vertex of a visible stroke, in laser coordinates within -1 to 1.
struct StrokeVertex
{
    enum Kind : uint8_t
    {
        Corner, ///< drawn by the content: the beam may dwell here
        Piece, ///< on a curve: gets a point, but no dwell
        Passed, ///< on a curve: the beam passes on its way, wherever its points fall
    };

    float x = 0;
    float y = 0;
    uint32_t color = 0; ///< of the way to this vertex
    float length = 0; ///< of that way
    int dwell = 0; ///< additional points
    Kind kind = Corner;
};

/// What was in force when a stroke was drawn.
struct StrokeStyle
{
    OLRenderParams params;
    OLShader pixelShader;
};

inline bool isOnePointPerVertex(float speed)
{
    return !(speed > 0) || speed >= 9999;
}

struct Stroke
{
    int first = 0; ///< vertex
    int count = 0;
    int style = 0;
    bool isPoints = false;
};

/// Everything that was drawn for one frame.
struct Drawing
{
    std::vector<StrokeVertex> vertices;
    std::vector<Stroke> strokes;
    std::vector<StrokeStyle> styles;

    void clear()
    {
        vertices.clear();
        strokes.clear();
        styles.clear();
    }
};

} // namespace openlase
