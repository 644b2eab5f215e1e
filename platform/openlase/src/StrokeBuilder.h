#pragma once

#include "Drawing.h"

#include <array>
#include <cstddef>

namespace openlase {

/// A vertex as it comes from the matrices.
struct ScreenPoint
{
    float x = 0;
    float y = 0;
    uint32_t color = 0;
    bool isVisible = true; ///< false behind the camera and for coordinates that are no numbers
};

/// Turns the vertices of one primitive into visible strokes: splits curves and cuts away what lies outside.
class StrokeBuilder
{
public:
    /// A drawing keeps at most maxVertices: more could not be scanned in a frame anyway.
    void begin(int primitive, size_t maxVertices);
    void add(const ScreenPoint& point, const StrokeStyle& style, Drawing& drawing);
    void end(const StrokeStyle& style, Drawing& drawing);

private:
    void addPoint(const ScreenPoint& point);
    void lineTo(const ScreenPoint& to, StrokeVertex::Kind kind, const StrokeStyle& style, Drawing& drawing);
    void curveTo(const StrokeStyle& style, Drawing& drawing);
    void append(float x, float y, uint32_t color, StrokeVertex::Kind kind);
    void finishRun(const StrokeStyle& style, Drawing& drawing);
    void measureRun(const OLRenderParams& params);
    void passFlatVertices(float tolerance);

    int m_primitive = OL_LINESTRIP;
    size_t m_maxVertices = 0;
    int m_vertexCount = 0; ///< of the primitive, visible or not
    bool m_hasPointInside = false; ///< of a stroke of single points
    ScreenPoint m_last;
    std::array<ScreenPoint, 3> m_controls; ///< of the curve under way
    int m_controlCount = 0;
    std::vector<StrokeVertex> m_run; ///< the visible part under way
};

} // namespace openlase
