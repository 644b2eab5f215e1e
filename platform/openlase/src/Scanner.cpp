#include "Scanner.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <new>
#include <utility>

namespace openlase {

namespace {

constexpr float MaxHastenedStep = 0.1f; ///< distance per point up to which crowded frames are drawn faster
constexpr float ShortestStay = 0.25f; ///< share of the waits and dwells that a crowded frame keeps
constexpr float LongestShortcut = 0.02f; ///< distance within which the most crowded frames lose their corners
constexpr float LongJump = 0.5f; ///< distance after which the mirrors need their whole wait in any frame
constexpr float LeastFill = 0.97f; ///< of a frame's room that counts as full
constexpr float Recovery = 1.05f; ///< times the last frame's light: from the least to the most within a second
constexpr float MostLight = 4; ///< times the lit points asked for: a lone spark must not outshine a full picture
constexpr size_t SearchedStrokes = 1000; ///< among which the next one is looked for; crowded frames must not take long
constexpr float CopyDistance = 0.03f; ///< within which the edges of two strokes lie that look like one
constexpr int ShortestStroke = 5; ///< points, with the way to it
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
    void followCurve(const Path&, int, int, Measure, int points) { m_count += points; }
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
    void followCurve(const Path& path, int first, int last, Measure measure, int points)
    {
        const auto length = [&](int i) {
            return measure == Measure::Length ? path.way(i).length : 1;
        };
        float whole = 0;
        for (int i = first + 1; i <= last; ++i)
            whole += length(i);
        int next = first + 1;
        float passed = 0; // up to the vertex before `next`
        for (int i = 1; i < points; ++i) {
            const float target = whole * i / points;
            while (next < last && passed + length(next) < target)
                passed += length(next++);
            const StrokeVertex& from = path[next - 1];
            const StrokeVertex& to = path[next];
            const float part = length(next) > 0 ? (target - passed) / length(next) : 1;
            if (!put(from.x * (1 - part) + to.x * part, from.y * (1 - part) + to.y * part, path.way(next).color))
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
    m_light = MostLight;
    return true;
}

static bool isThinned(const StrokeStyle& style)
{
    return (style.params.render_flags & OL_RENDER_THINNED) != 0;
}

static bool mayBeThinned(const Drawing& drawing)
{
    return std::any_of(drawing.styles.begin(), drawing.styles.end(), isThinned);
}

void Scanner::scan(const Drawing& drawing, const FrameLength& length)
{
    planRoute(drawing);
    m_points.clear();
    m_passes = 1;
    Writer writer(m_points, m_maxPoints);
    const Pace asked = tryPace(drawing, 1, 1);
    const int longest = length.longest > 0 ? std::max(length.longest, length.least) : int(m_maxPoints);
    if (asked.points > longest) {
        const Pace pace = hurry(drawing, asked, longest);
        const int most = std::max(longest, length.flickering);
        draw(drawing, pace.points > most && mayBeThinned(drawing) ? thinOut(drawing, most) : pace, writer);
        m_light = 1;
        return;
    }

    // Time that is left over is light: a short frame is drawn again, so that it flickers less, and slower. Light may go
    // at once, but comes back slowly: where long and short frames take turns, their lines would flicker.
    const float most = std::min(m_light * Recovery, MostLight);
    m_passes = std::clamp(length.least / std::max({asked.points * 5 / 4, length.steady, 1}), 1, int(most));
    for (int pass = 1; pass <= m_passes; ++pass) {
        const int end = std::min(length.least * pass / m_passes, int(m_maxPoints));
        const Pace plain = pass == 1 ? asked : tryPace(drawing, 1, 1);
        const Pace pace = brighten(drawing, plain, end - int(m_points.size()), most / float(m_passes));
        m_light = pace.light * float(m_passes);
        draw(drawing, pace, writer);
        while (int(m_points.size()) < end)
            m_points.push_back(m_position);
    }
}

void Scanner::draw(const Drawing& drawing, const Pace& pace, Writer& writer)
{
    const size_t room = m_maxPoints - m_points.size();
    follow(drawing, pace, writer);
    if (pace.points > int(room))
        m_points.back().color = 0;
    if (!m_points.empty())
        m_position = {m_points.back().x, m_points.back().y, 0, 0};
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

/// Strokes that aren't to be thinned first, then those that tell most of a picture: the largest, but near copies of one
/// last, as many fine steps only stand for a shade of colour.
std::vector<Scanner::Leg> Scanner::rank(const Drawing& drawing)
{
    struct Shape
    {
        int stroke;
        bool isThinned;
        std::array<float, 5> measures; ///< its edges, and a tenth of its length
        float size() const { return std::max(measures[1] - measures[0], measures[3] - measures[2]); }
        bool isLike(const Shape& other) const
        {
            return std::equal(measures.begin(), measures.end(), other.measures.begin(),
                [](float a, float b) { return std::fabs(a - b) < CopyDistance; });
        }
    };
    std::vector<Shape> shapes;
    for (const Stroke& stroke : drawing.strokes) {
        Shape shape{int(shapes.size()), isThinned(drawing.styles[stroke.style]), {1, -1, 1, -1, 0}};
        auto& [left, right, low, high, length] = shape.measures;
        for (int i = stroke.first; i < stroke.first + stroke.count; ++i) {
            const StrokeVertex& v = drawing.vertices[i];
            left = std::min(left, v.x);
            right = std::max(right, v.x);
            low = std::min(low, v.y);
            high = std::max(high, v.y);
            length += v.length / 10;
        }
        shapes.push_back(shape);
    }
    std::stable_sort(shapes.begin(), shapes.end(),
        [](const Shape& a, const Shape& b) { return a.isThinned == b.isThinned ? a.size() > b.size() : b.isThinned; });

    std::vector<Leg> ranked, copies;
    std::vector<Shape> unlike;
    for (const Shape& shape : shapes) {
        const bool isCopy = shape.isThinned && unlike.size() < SearchedStrokes
            && std::any_of(unlike.begin(), unlike.end(), [&](const Shape& other) { return shape.isLike(other); });
        (isCopy ? copies : ranked).push_back({shape.stroke, false});
        if (!isCopy)
            unlike.push_back(shape);
    }
    ranked.insert(ranked.end(), copies.begin(), copies.end());
    return ranked;
}

/// Leaves out what the beam has no time for, however it hurries.
Scanner::Pace Scanner::thinOut(const Drawing& drawing, int longest)
{
    const std::vector<Leg> ranked = rank(drawing);
    const OLPoint position = std::exchange(m_position, {}); // a still picture is thinned alike in every frame
    size_t kept = 1;
    const auto keep = [&](size_t count) {
        m_route.assign(ranked.begin(), ranked.begin() + long(count));
        orderNearest(drawing, 0, count);
        return hurry(drawing, tryPace(drawing, 1, 1), longest);
    };
    for (size_t tooMany = std::min(ranked.size(), size_t(longest / ShortestStroke)); tooMany - kept > 1;) {
        const size_t middle = (kept + tooMany) / 2;
        (keep(middle).points <= longest ? kept : tooMany) = middle;
    }
    const Pace pace = keep(kept);
    m_position = position;
    return pace;
}

/// As slow as fills the room, but with at most so many times the light.
Scanner::Pace Scanner::brighten(const Drawing& drawing, const Pace& asked, int room, float most) const
{
    if (asked.points >= room || most <= 1)
        return asked;
    // The last frame's light, if it still fills the room: a still picture is scanned alike in every frame.
    const Pace last = tryPace(drawing, 1, most / Recovery);
    if (last.points <= room && float(last.points) >= float(room) * LeastFill)
        return last;
    const Pace brightest = tryPace(drawing, 1, most);
    return brightest.points <= room ? brightest : fill(drawing, asked, brightest, room);
}

/// As fast as it takes to bring a frame down to the wanted length, and as the beam can go.
Scanner::Pace Scanner::hurry(const Drawing& drawing, const Pace& asked, int longest) const
{
    float fastest = 1;
    for (const StrokeStyle& style : drawing.styles)
        for (const float speed : {style.params.on_speed, style.params.off_speed})
            if (!isOnePointPerVertex(speed))
                fastest = std::max(fastest, MaxHastenedStep / speed);
    const Pace shortest = tryPace(drawing, fastest, ShortestStay);
    return shortest.points < longest ? fill(drawing, shortest, asked, longest) : shortest;
}

/// Between a pace that fits into the room and one that doesn't, the points grow about evenly.
Scanner::Pace Scanner::fill(const Drawing& drawing, Pace fits, Pace exceeds, int room) const
{
    const float wanted = float(room) * 0.985f;
    for (int i = 0; i < 5 && float(fits.points) < float(room) * LeastFill; ++i) {
        const float part = (wanted - float(fits.points)) / float(exceeds.points - fits.points);
        const auto between = [part](float from, float to) {
            return from + (to - from) * part;
        };
        const Pace middle
            = tryPace(drawing, 1 / between(1 / fits.haste, 1 / exceeds.haste), between(fits.light, exceeds.light));
        (middle.points <= room ? fits : exceeds) = middle;
    }
    return fits;
}

Scanner::Pace Scanner::tryPace(const Drawing& drawing, float haste, float light) const
{
    Pace pace{haste, light, 0};
    Counter counter;
    follow(drawing, pace, counter);
    pace.points = counter.count();
    return pace;
}

int Scanner::Pace::stay(int asked, uint32_t color) const
{
    return int(std::lround(float(asked) * (color ? light : std::min(light, 1.0f))));
}

/// What is nearer than this to the last point gets none of its own.
float Scanner::Pace::shortcut() const
{
    return LongestShortcut * std::max(1 - light, 0.0f) / (1 - ShortestStay);
}

/// The mirrors still swing after a long jump, however crowded the frame is.
int Scanner::Pace::wait(int asked, float jump) const
{
    return int(std::lround(float(asked) * std::clamp(jump / LongJump, std::min(light, 1.0f), 1.0f)));
}

int Scanner::pointsFor(float length, float density) const
{
    return std::max(1, int(std::ceil(std::min(length * density, float(m_maxPoints)) - Rounding)));
}

template <class Beam> void Scanner::follow(const Drawing& drawing, const Pace& pace, Beam& beam) const
{
    static const OLRenderParams OnePointEach;
    OLPoint at = m_position;
    int endWait = 0; // of the last stroke; not needed when the next one joins it
    for (const Leg& leg : m_route) {
        const Stroke& stroke = drawing.strokes[leg.stroke];
        const StrokeStyle& style = drawing.styles[stroke.style];
        const OLRenderParams& params = style.params;
        const Path path(drawing, stroke, leg.isReversed);

        const float jump = std::hypot(path[0].x - at.x, path[0].y - at.y);
        if (jump > params.snap) {
            beam.stay(at, 0, pace.wait(endWait, jump));
            beam.move(at, path[0], 0, pointsFor(jump, density(params.off_speed, pace.haste)));
            beam.stay({path[0].x, path[0].y}, 0, pace.wait(params.start_wait, jump));
        }

        beam.setShader(style.pixelShader);
        followStroke(path, stroke.isPoints ? OnePointEach : params, pace, beam);
        beam.setShader({});
        at = {path.last().x, path.last().y};
        endWait = params.end_wait;
    }
    beam.stay(at, 0, endWait);
}

template <class Beam>
void Scanner::followStroke(const Path& path, const OLRenderParams& params, const Pace& pace, Beam& beam) const
{
    const auto dwell = [&](const StrokeVertex& at, int points) {
        beam.stay({at.x, at.y}, at.color, pace.stay(points, at.color));
    };
    const int before = beam.count();
    const float onDensity = density(params.on_speed, pace.haste);
    beam.stay(
        {path[0].x, path[0].y}, path[0].color, std::max(1, pace.stay(std::max(1, params.start_dwell), path[0].color)));

    for (int from = 0; from + 1 < path.count();) {
        const int to = endOfWay(path, from, onDensity, pace.shortcut());
        const StrokeVertex& way = path.way(to);
        const float light = way.color != 0 ? std::max(pace.light, 1.0f) : 1;
        if (isRest(path, from + 1)) {
            beam.stay({path[to].x, path[to].y}, way.color, std::max(1, pace.stay(to - from, way.color)));
        } else if (onDensity == 0) {
            const bool isJump = way.length > MaxHastenedStep;
            const int points = isJump ? 1 : int(std::lround(float(to - from) * light));
            beam.followCurve(path, from, to, Measure::Vertices, points);
        } else if (to == from + 1) {
            beam.move({path[from].x, path[from].y}, path[to], way.color, pointsFor(way.length, onDensity * light));
        } else {
            float length = 0;
            for (int i = from + 1; i <= to; ++i)
                length += path.way(i).length;
            beam.followCurve(path, from, to, Measure::Length, pointsFor(length, onDensity * light));
        }
        dwell(path[to], path[to].dwell);
        from = to;
    }

    const StrokeVertex& last = path.last();
    const int missing = pace.stay(params.min_length, last.color) - (beam.count() - before);
    beam.stay({last.x, last.y}, last.color, std::max(pace.stay(params.end_dwell, last.color), missing));
}

/// Whether the beam stays where it is on the way to that vertex.
bool Scanner::isRest(const Path& path, int to)
{
    return path.way(to).length == 0 && path[to].kind != StrokeVertex::Passed;
}

/// The next vertex at which the beam changes what it does.
int Scanner::endOfWay(const Path& path, int from, float onDensity, float shortcut)
{
    int to = from + 1;
    const bool isResting = isRest(path, to);
    const auto isAsLit = [&](int next) {
        return (path.way(next).color != 0) == (path.way(to).color != 0);
    };
    if (!isResting && onDensity > 0) {
        float length = path.way(to).length;
        while (path[to].kind == StrokeVertex::Passed
            || (length < shortcut && to + 1 < path.count() && isAsLit(to + 1) && !isRest(path, to + 1)))
            length += path.way(++to).length;
        return to;
    }
    const auto goesOn = [&](int next) {
        const bool isAlike = isResting
            ? path.way(next).color == path.way(to).color
            : isAsLit(next) && std::max(path.way(next).length, path.way(to).length) <= MaxHastenedStep;
        return isAlike && isRest(path, next) == isResting;
    };
    while (to + 1 < path.count() && path[to].dwell == 0 && goesOn(to + 1))
        ++to;
    return to;
}

} // namespace openlase
