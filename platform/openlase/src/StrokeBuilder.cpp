#include "StrokeBuilder.h"

#include <algorithm>
#include <cmath>
#include <cstring>

namespace openlase {

namespace {

constexpr float DefaultFlatness = 4e-6f; ///< squared distance; below what a projector can show
constexpr int MaxCurvePieces = 64;

bool isInside(const ScreenPoint& p)
{
    return std::fabs(p.x) <= 1 && std::fabs(p.y) <= 1;
}

/// Narrows the visible part (t0 to t1) of a line along one axis; false when nothing is left.
bool clipAxis(float from, float delta, float& t0, float& t1)
{
    if (delta == 0)
        return std::fabs(from) <= 1;
    const float a = (-1 - from) / delta;
    const float b = (1 - from) / delta;
    t0 = std::max(t0, std::min(a, b));
    t1 = std::min(t1, std::max(a, b));
    return t0 < t1;
}

/// How far the middle of three neighbouring control points bends the curve.
float bend(const ScreenPoint& a, const ScreenPoint& b, const ScreenPoint& c)
{
    return std::hypot(a.x - 2 * b.x + c.x, a.y - 2 * b.y + c.y);
}

} // namespace

void StrokeBuilder::begin(int primitive, size_t maxVertices)
{
    m_primitive = primitive;
    m_maxVertices = maxVertices;
    m_vertexCount = 0;
    m_controlCount = 0;
    m_hasPointInside = false;
    m_last = {};
    m_run.clear();
}

void StrokeBuilder::add(const ScreenPoint& point, const StrokeStyle& style, Drawing& drawing)
{
    ++m_vertexCount;
    if (m_primitive == OL_POINTS) {
        addPoint(point);
    } else if (m_primitive == OL_BEZIERSTRIP && m_vertexCount > 1) {
        m_controls[m_controlCount++] = point;
        if (m_controlCount == 3)
            curveTo(style, drawing);
    } else {
        lineTo(point, StrokeVertex::Corner, style, drawing);
    }
}

void StrokeBuilder::end(const StrokeStyle& style, Drawing& drawing)
{
    finishRun(style, drawing);
}

void StrokeBuilder::addPoint(const ScreenPoint& point)
{
    // A point without a place of its own keeps the beam where it is.
    if (point.isVisible)
        m_last = point;
    const bool isShown = point.isVisible && isInside(point);
    m_hasPointInside = m_hasPointInside || isShown;
    append(std::clamp(m_last.x, -1.0f, 1.0f), std::clamp(m_last.y, -1.0f, 1.0f), isShown ? point.color : 0,
        StrokeVertex::Corner);
}

void StrokeBuilder::lineTo(const ScreenPoint& to, StrokeVertex::Kind kind, const StrokeStyle& style, Drawing& drawing)
{
    const ScreenPoint from = m_last;
    m_last = to;
    if (m_vertexCount == 1 || !from.isVisible || !to.isVisible) {
        finishRun(style, drawing);
        if (to.isVisible && isInside(to))
            append(to.x, to.y, to.color, kind);
        return;
    }
    if (!m_run.empty() && isInside(to)) {
        append(to.x, to.y, to.color, kind);
        return;
    }

    const float dx = to.x - from.x;
    const float dy = to.y - from.y;
    float t0 = 0;
    float t1 = 1;
    if (!clipAxis(from.x, dx, t0, t1) || !clipAxis(from.y, dy, t0, t1)) {
        finishRun(style, drawing);
        return;
    }
    const auto appendAt = [&](float t, StrokeVertex::Kind kind) {
        append(std::clamp(from.x + dx * t, -1.0f, 1.0f), std::clamp(from.y + dy * t, -1.0f, 1.0f), to.color, kind);
    };
    if (m_run.empty())
        appendAt(t0, StrokeVertex::Corner);
    if (isInside(to)) {
        append(to.x, to.y, to.color, kind);
    } else {
        appendAt(t1, StrokeVertex::Corner);
        finishRun(style, drawing);
    }
}

void StrokeBuilder::curveTo(const StrokeStyle& style, Drawing& drawing)
{
    m_controlCount = 0;
    const ScreenPoint from = m_last;
    const auto& [a, b, to] = m_controls;
    if (!from.isVisible || !a.isVisible || !b.isVisible || !to.isVisible) {
        m_last.isVisible = false;
        lineTo(to, StrokeVertex::Corner, style, drawing);
        return;
    }

    // Without a flatness the points lie evenly along the curve, as fast as along a line.
    const OLRenderParams& params = style.params;
    const bool isByFlatness = params.flatness > 0 || isOnePointPerVertex(params.on_speed);
    const float tolerance = std::sqrt(params.flatness > 0 ? params.flatness : DefaultFlatness);
    const float needed = std::ceil(std::sqrt(0.75f * std::max(bend(from, a, b), bend(a, b, to)) / tolerance));
    const int pieces = needed < MaxCurvePieces ? std::max(1, int(needed)) : MaxCurvePieces;

    for (int i = 1; i < pieces; ++i) {
        const float t = float(i) / pieces;
        const float u = 1 - t;
        const float w0 = u * u * u, w1 = 3 * u * u * t, w2 = 3 * u * t * t, w3 = t * t * t;
        const ScreenPoint point{
            w0 * from.x + w1 * a.x + w2 * b.x + w3 * to.x, w0 * from.y + w1 * a.y + w2 * b.y + w3 * to.y, to.color};
        lineTo(point, isByFlatness ? StrokeVertex::Piece : StrokeVertex::Passed, style, drawing);
    }
    lineTo(to, StrokeVertex::Corner, style, drawing);
}

void StrokeBuilder::append(float x, float y, uint32_t color, StrokeVertex::Kind kind)
{
    if (m_run.size() < m_maxVertices)
        m_run.push_back({x, y, color & 0xFFFFFF, 0, 0, kind});
}

void StrokeBuilder::finishRun(const StrokeStyle& style, Drawing& drawing)
{
    const size_t room = m_maxVertices - drawing.vertices.size();
    if (m_run.size() > room)
        m_run.resize(room);
    if (m_run.empty())
        return;
    m_run.back().kind = StrokeVertex::Corner; // the beam would look for more of a curve that was cut off
    // A lone vertex between two that can't be seen has no visible line.
    const bool hasLine = m_run.size() > 1 || (m_run.size() == 1 && m_vertexCount == 1);
    if (m_primitive == OL_POINTS ? m_hasPointInside : hasLine) {
        measureRun(m_primitive == OL_POINTS ? OLRenderParams() : style.params);
        // Equal ones may differ in their padding, and stand there twice.
        // NOLINTNEXTLINE(bugprone-suspicious-memory-comparison)
        if (drawing.styles.empty() || std::memcmp(&drawing.styles.back(), &style, sizeof style) != 0)
            drawing.styles.push_back(style);
        drawing.strokes.push_back({int(drawing.vertices.size()), int(m_run.size()), int(drawing.styles.size()) - 1,
            m_primitive == OL_POINTS});
        drawing.vertices.insert(drawing.vertices.end(), m_run.begin(), m_run.end());
    }
    m_run.clear();
}

namespace {

struct Direction
{
    float x = 0;
    float y = 0;
};

float cross(const Direction& a, const Direction& b)
{
    return a.x * b.y - a.y * b.x;
}

/// The ways on from a vertex that pass all later ones closely enough.
class Corridor
{
public:
    explicit Corridor(float tolerance)
        : m_tolerance(tolerance)
    {
    }

    /// Whether a line to that place, seen from the first vertex, stays within.
    bool leadsTo(float x, float y) const
    {
        const float distance = std::hypot(x, y);
        if (!m_isBounded || distance < m_farthest - m_tolerance)
            return !m_isBounded;
        const Direction way{x / distance, y / distance};
        return cross(m_right, way) >= 0 && cross(way, m_left) >= 0 && m_right.x * way.x + m_right.y * way.y > 0;
    }

    void narrow(float x, float y)
    {
        const float distance = std::hypot(x, y);
        if (distance <= m_tolerance)
            return;
        const float sine = m_tolerance / distance;
        const float cosine = std::sqrt(1 - sine * sine);
        const Direction way{x / distance, y / distance};
        const Direction left{way.x * cosine - way.y * sine, way.y * cosine + way.x * sine};
        const Direction right{way.x * cosine + way.y * sine, way.y * cosine - way.x * sine};
        if (!m_isBounded || cross(left, m_left) > 0)
            m_left = left;
        if (!m_isBounded || cross(m_right, right) > 0)
            m_right = right;
        m_isBounded = true;
        m_farthest = std::max(m_farthest, distance);
    }

private:
    float m_tolerance;
    bool m_isBounded = false;
    Direction m_left;
    Direction m_right;
    float m_farthest = 0;
};

} // namespace

/// Lets the beam pass the vertices of a smooth line that it hits closely enough on its way to a later one. Where the
/// light goes on or off it arrives exactly, or dashes would change their lengths from frame to frame.
void StrokeBuilder::passFlatVertices(float tolerance)
{
    size_t from = 0;
    Corridor corridor(tolerance);
    for (size_t i = 1; i + 1 < m_run.size(); ++i) {
        const auto x = [&](size_t vertex) {
            return m_run[vertex].x - m_run[from].x;
        };
        const auto y = [&](size_t vertex) {
            return m_run[vertex].y - m_run[from].y;
        };
        const auto switches = [&](size_t before, size_t after) {
            return (m_run[before].color == 0) != (m_run[after].color == 0);
        };
        const bool isSwitch = switches(i, i + 1) || (m_run[i].length == 0 && switches(i - 1, i));
        corridor.narrow(x(i), y(i));
        if (m_run[i].kind != StrokeVertex::Corner && !isSwitch && corridor.leadsTo(x(i + 1), y(i + 1))) {
            m_run[i].kind = StrokeVertex::Passed;
        } else {
            from = i;
            corridor = Corridor(tolerance);
        }
    }
}

void StrokeBuilder::measureRun(const OLRenderParams& params)
{
    const bool isSmoothing
        = (params.render_flags & OL_RENDER_SMOOTH) && params.flatness > 0 && !isOnePointPerVertex(params.on_speed);
    float lastX = 0; // the direction in which the beam arrives, at length 1
    float lastY = 0;
    for (size_t i = 1; i < m_run.size(); ++i) {
        StrokeVertex& from = m_run[i - 1];
        StrokeVertex& to = m_run[i];
        const float dx = to.x - from.x;
        const float dy = to.y - from.y;
        to.length = std::sqrt(dx * dx + dy * dy);
        if (to.length == 0) {
            // Where two sampled curves meet, one vertex is enough.
            if (isSmoothing && i > 1)
                from.kind = StrokeVertex::Piece;
            continue;
        }
        const bool isTurn = lastX != 0 || lastY != 0;
        if (isTurn && from.kind == StrokeVertex::Corner) {
            const bool isSharp = (lastX * dx + lastY * dy) / to.length < params.curve_angle;
            if (isSmoothing && !isSharp)
                from.kind = StrokeVertex::Piece;
            else
                from.dwell = std::max(0, isSharp ? params.corner_dwell : params.curve_dwell);
        }
        lastX = dx / to.length;
        lastY = dy / to.length;
    }
    if (isSmoothing)
        passFlatVertices(std::sqrt(params.flatness));
}

} // namespace openlase
