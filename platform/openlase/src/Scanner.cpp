#include "Scanner.h"

#include <algorithm>
#include <cmath>
#include <new>

namespace openlase {

namespace {

constexpr float MaxHastenedStep = 0.1f; ///< distance per point up to which long frames are drawn faster
constexpr size_t SearchedStrokes = 1000; ///< among which the next one is looked for; crowded frames must not take long
constexpr float Rounding = 1e-3f; ///< points; a line that is longer by this gets no point more

/// Points for each unit of distance; 0 for one point per vertex.
float density(float speed, float haste)
{
    if (isOnePointPerVertex(speed))
        return 0;
    return 1 / std::min(speed * haste, std::max(speed, MaxHastenedStep));
}

} // namespace

/// The vertices of a stroke in the direction of travel.
class Scanner::Path
{
public:
    Path(const Drawing& drawing, const Stroke& stroke, bool isReversed)
        : m_start(drawing.vertices.data() + stroke.first + (isReversed ? stroke.count - 1 : 0))
        , m_step(isReversed ? -1 : 1)
        , m_count(stroke.count)
    {
    }

    int count() const { return m_count; }
    const StrokeVertex& operator[](int i) const { return m_start[i * m_step]; }
    const StrokeVertex& last() const { return (*this)[m_count - 1]; }
    /// Holds colour and length of the way to vertex i.
    const StrokeVertex& way(int i) const { return m_step > 0 ? (*this)[i] : (*this)[i - 1]; }

private:
    const StrokeVertex* m_start;
    int m_step;
    int m_count;
};

/// Counts the points that a way takes.
class Scanner::Counter
{
public:
    void setShader(const OLShader&) { }
    void stay(const OLPoint&, uint32_t, int points) { m_count += std::max(points, 0); }
    void move(const OLPoint&, const StrokeVertex&, uint32_t, int points) { m_count += points; }
    void followCurve(const Path&, int, int, float, int points) { m_count += points; }
    int count() const { return m_count; }

private:
    int m_count = 0;
};

/// Writes the points of a way, as long as there is room.
class Scanner::Writer
{
public:
    Writer(std::vector<OLPoint>& points, size_t limit)
        : m_points(points)
        , m_limit(limit)
    {
    }

    void setShader(const OLShader& shader) { m_shader = shader; }

    void stay(const OLPoint& at, uint32_t color, int points)
    {
        for (int i = 0; i < points && put(at.x, at.y, color); ++i) { }
    }

    void move(const OLPoint& from, const StrokeVertex& to, uint32_t color, int points)
    {
        const float dx = (to.x - from.x) / points;
        const float dy = (to.y - from.y) / points;
        for (int i = 1; i < points && put(from.x + dx * i, from.y + dy * i, color); ++i) { }
        put(to.x, to.y, color);
    }

    /// Spreads the points evenly over the vertices from `first` to `last`.
    void followCurve(const Path& path, int first, int last, float length, int points)
    {
        int next = first + 1;
        float passed = 0; // up to the vertex before `next`
        for (int i = 1; i < points; ++i) {
            const float target = length * i / points;
            while (next < last && passed + path.way(next).length < target)
                passed += path.way(next++).length;
            const StrokeVertex& from = path[next - 1];
            const StrokeVertex& to = path[next];
            const float part = path.way(next).length > 0 ? (target - passed) / path.way(next).length : 1;
            if (!put(from.x + (to.x - from.x) * part, from.y + (to.y - from.y) * part, path.way(next).color))
                return;
        }
        put(path[last].x, path[last].y, path.way(last).color);
    }

    int count() const { return int(m_points.size()); }

private:
    bool put(float x, float y, uint32_t color)
    {
        if (m_points.size() >= m_limit)
            return false;
        if (m_shader.run && color != 0)
            shade(x, y, color);
        m_points.push_back({x, y, 0, color});
        return true;
    }

    void shade(float& x, float& y, uint32_t& color) const
    {
        const float oldX = x;
        const float oldY = y;
        m_shader.run(m_shader.context, &x, &y, &color);
        color &= 0xFFFFFF;
        if (std::fabs(x) <= 1 && std::fabs(y) <= 1)
            return;
        // Moved out of the picture, or nowhere at all.
        color = 0;
        x = std::isfinite(x) ? std::clamp(x, -1.0f, 1.0f) : oldX;
        y = std::isfinite(y) ? std::clamp(y, -1.0f, 1.0f) : oldY;
    }

    std::vector<OLPoint>& m_points;
    size_t m_limit;
    OLShader m_shader;
};

bool Scanner::reserve(int maxPoints)
{
    if (maxPoints < 1)
        return false;
    try {
        m_points.reserve(maxPoints);
    } catch (const std::bad_alloc&) {
        return false;
    }
    m_maxPoints = maxPoints;
    m_points.clear();
    m_position = {};
    return true;
}

void Scanner::scan(const Drawing& drawing, int minPoints, int maxFrameLength)
{
    planRoute(drawing);
    const Pace pace = choosePace(drawing, maxFrameLength > 0 ? maxFrameLength : int(m_maxPoints));

    m_points.clear();
    Writer writer(m_points, m_maxPoints);
    follow(drawing, pace.haste, writer);
    if (pace.points > int(m_maxPoints))
        m_points.back().color = 0;
    if (!m_points.empty())
        m_position = {m_points.back().x, m_points.back().y, 0, 0};
    while (m_points.size() < m_maxPoints && int(m_points.size()) < minPoints)
        m_points.push_back(m_position);
}

void Scanner::planRoute(const Drawing& drawing)
{
    m_route.clear();
    for (size_t i = 0; i < drawing.strokes.size(); ++i)
        m_route.push_back({int(i), false});

    const auto keepsOrder = [&](size_t i) {
        return (drawing.styles[drawing.strokes[i].style].params.render_flags & OL_RENDER_NOREORDER) != 0;
    };
    for (size_t first = 0; first < m_route.size();) {
        size_t last = first + 1;
        while (last < m_route.size() && keepsOrder(last) == keepsOrder(first))
            ++last;
        if (!keepsOrder(first))
            orderNearest(drawing, first, last);
        first = last;
    }
}

/// Each stroke is followed by the one that begins, or ends, nearest to it. The first one drawn leads, so that a still
/// picture is scanned alike in every frame.
void Scanner::orderNearest(const Drawing& drawing, size_t from, size_t to)
{
    // Every stroke takes a point: what lies behind the last one can't be drawn.
    for (size_t done = from + 1; done < std::min(to, m_maxPoints); ++done) {
        const Leg& previous = m_route[done - 1];
        const StrokeVertex end = Path(drawing, drawing.strokes[previous.stroke], previous.isReversed).last();
        const auto squaredDistance = [&](const StrokeVertex& v) {
            return (v.x - end.x) * (v.x - end.x) + (v.y - end.y) * (v.y - end.y);
        };

        size_t nearest = done;
        bool isReversed = false;
        float shortest = INFINITY;
        const size_t last = std::min(to, done + SearchedStrokes);
        for (size_t i = done; i < last && shortest > 0; ++i) {
            const Stroke& stroke = drawing.strokes[m_route[i].stroke];
            const float toStart = squaredDistance(drawing.vertices[stroke.first]);
            if (toStart < shortest) {
                shortest = toStart;
                nearest = i;
                isReversed = false;
            }
            const int flags = drawing.styles[stroke.style].params.render_flags;
            if (stroke.isPoints || (flags & OL_RENDER_NOREVERSE))
                continue;
            const float toEnd = squaredDistance(drawing.vertices[stroke.first + stroke.count - 1]);
            if (toEnd < shortest) {
                shortest = toEnd;
                nearest = i;
                isReversed = true;
            }
        }
        std::swap(m_route[done], m_route[nearest]);
        m_route[done].isReversed = isReversed;
    }
}

/// As fast as it takes to bring a frame down to the wanted length, and as the beam can go.
Scanner::Pace Scanner::choosePace(const Drawing& drawing, int maxFrameLength) const
{
    Pace slow = tryPace(drawing, 1);
    if (slow.points <= maxFrameLength)
        return slow;

    float fastest = 1;
    for (const StrokeStyle& style : drawing.styles)
        for (const float speed : {style.params.on_speed, style.params.off_speed})
            if (!isOnePointPerVertex(speed))
                fastest = std::max(fastest, MaxHastenedStep / speed);
    Pace fast = tryPace(drawing, fastest);

    // The points on the way fall with the speed, those at the vertices stay: a line over 1 / haste.
    const float wanted = maxFrameLength * 0.985f;
    for (int i = 0; i < 5 && fast.points < maxFrameLength * 0.97f; ++i) {
        const float part = (slow.points - wanted) / (slow.points - fast.points);
        const Pace middle = tryPace(drawing, 1 / (1 / slow.haste + (1 / fast.haste - 1 / slow.haste) * part));
        (middle.points <= maxFrameLength ? fast : slow) = middle;
    }
    return fast;
}

Scanner::Pace Scanner::tryPace(const Drawing& drawing, float haste) const
{
    Counter counter;
    follow(drawing, haste, counter);
    return {haste, counter.count()};
}

int Scanner::pointsFor(float length, float density) const
{
    return std::max(1, int(std::ceil(std::min(length * density, float(m_maxPoints)) - Rounding)));
}

template <class Beam> void Scanner::follow(const Drawing& drawing, float haste, Beam& beam) const
{
    OLPoint at = m_position;
    int endWait = 0; // of the last stroke; not needed when the next one joins it
    for (const Leg& leg : m_route) {
        const Stroke& stroke = drawing.strokes[leg.stroke];
        const StrokeStyle& style = drawing.styles[stroke.style];
        const OLRenderParams& params = style.params;
        const Path path(drawing, stroke, leg.isReversed);

        const float darkWay = std::hypot(path[0].x - at.x, path[0].y - at.y);
        if (darkWay > params.snap) {
            beam.stay(at, 0, endWait);
            beam.move(at, path[0], 0, pointsFor(darkWay, density(params.off_speed, haste)));
            beam.stay({path[0].x, path[0].y}, 0, params.start_wait);
        }

        beam.setShader(style.pixelShader);
        if (stroke.isPoints)
            visitPoints(path, beam);
        else
            followLine(path, params, haste, beam);
        beam.setShader({});
        at = {path.last().x, path.last().y};
        endWait = params.end_wait;
    }
    beam.stay(at, 0, endWait);
}

template <class Beam> void Scanner::visitPoints(const Path& path, Beam& beam) const
{
    for (int i = 0; i < path.count(); ++i)
        beam.stay({path[i].x, path[i].y}, path[i].color, 1);
}

template <class Beam>
void Scanner::followLine(const Path& path, const OLRenderParams& params, float haste, Beam& beam) const
{
    const int before = beam.count();
    const float onDensity = density(params.on_speed, haste);
    beam.stay({path[0].x, path[0].y}, path[0].color, std::max(1, params.start_dwell));

    int from = 0; // the last vertex with a point of its own
    float length = 0;
    for (int i = 1; i < path.count(); ++i) {
        const StrokeVertex& to = path[i];
        length += path.way(i).length;
        if (to.kind == StrokeVertex::Passed)
            continue;
        const int points = pointsFor(length, onDensity);
        if (from == i - 1)
            beam.move({path[from].x, path[from].y}, to, path.way(i).color, points);
        else
            beam.followCurve(path, from, i, length, points);
        beam.stay({to.x, to.y}, to.color, to.dwell);
        from = i;
        length = 0;
    }

    const int missing = params.min_length - (beam.count() - before);
    beam.stay({path.last().x, path.last().y}, path.last().color, std::max(params.end_dwell, missing));
}

} // namespace openlase
