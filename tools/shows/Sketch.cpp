#include "Sketch.h"

#include "CurveFit.h"

#include <algorithm>

static constexpr float Pi = 3.14159265f;
static constexpr float FineStep = 0.02f; ///< at which lines are tested for being hidden
static constexpr float Tolerance = 0.002f; ///< by which a curve may miss its line; half a pixel of a large preview
static constexpr float ShortestPiece = 0.02f; ///< shorter rests between solids only flicker
static constexpr float Edge = 0.995f; ///< of the picture
static constexpr float Join = 0.004f; ///< ends this near to each other are one

void Sketch::clear()
{
    m_places = {Place()};
    m_strokes.clear();
    m_solids.clear();
    setColor(0xFFFFFF);
}

void Sketch::setColors(unsigned fromColor, const zqVec2& from, unsigned toColor, const zqVec2& to)
{
    const Place& place = m_places.back();
    m_color = zqGradient(place.map(from), place.map(to), {{0, fromColor}, {1, toColor}});
}

void Sketch::pop()
{
    if (m_places.size() > 1)
        m_places.pop_back();
}

void Sketch::move(const zqVec2& by)
{
    Place& place = m_places.back();
    const zqVec2 origin = place.map(by);
    place.c = origin.x;
    place.f = origin.y;
}

void Sketch::turn(float degrees)
{
    const float c = std::cos(degrees * Pi / 180);
    const float s = std::sin(degrees * Pi / 180);
    Place& p = m_places.back();
    p = {p.a * c + p.b * s, p.b * c - p.a * s, p.c, p.d * c + p.e * s, p.e * c - p.d * s, p.f};
}

void Sketch::scale(float x, float y)
{
    Place& p = m_places.back();
    p = {p.a * x, p.b * y, p.c, p.d * x, p.e * y, p.f};
}

// Lines

/// Takes a line that has been placed.
void Sketch::add(Points line, Kind kind)
{
    if (line.size() < 2)
        return;
    if (kind != Open && line.front().distance(line.back()) > 0)
        line.push_back(line.front());
    if (kind == Solid || kind == Cover) {
        zqRect box(line[0].x, line[0].y, 0, 0);
        for (const zqVec2& p : line)
            box = box.united({p.x, p.y, 0, 0});
        m_solids.push_back({line, box});
    }
    if (kind != Cover)
        m_strokes.push_back({std::move(line), m_color, 0, m_solids.size()});
}

void Sketch::addLine(const Points& points, Kind kind)
{
    Points line;
    for (const zqVec2& p : points)
        line.push_back(m_places.back().map(p));
    add(std::move(line), kind);
}

/// From b to c, on the way from a to d. Uneven distances don't make it overshoot.
static void appendSpline(Sketch::Points& line, const zqVec2& a, const zqVec2& b, const zqVec2& c, const zqVec2& d)
{
    const auto knot = [](const zqVec2& from, const zqVec2& to) {
        return std::sqrt(std::max(from.distance(to), 1e-6f));
    };
    const float before = knot(a, b);
    const float here = knot(b, c);
    const float after = knot(c, d);
    const auto slope = [here](const zqVec2& p, const zqVec2& q, const zqVec2& r, float first, float second) {
        return ((q - p) / first - (r - p) / (first + second) + (r - q) / second) * here;
    };
    const bool isStart = a.distance(b) == 0;
    const bool isEnd = c.distance(d) == 0;
    zqVec2 start = isStart ? zqVec2() : slope(a, b, c, before, here);
    zqVec2 end = isEnd ? zqVec2() : slope(b, c, d, here, after);
    // A free end bends no more than its neighbour asks for.
    if (isStart)
        start = isEnd ? c - b : ((c - b) * 3 - end) / 2;
    if (isEnd)
        end = isStart ? c - b : ((c - b) * 3 - start) / 2;
    const int pieces = std::clamp(int(b.distance(c) / FineStep * 1.5f), 4, 60);
    for (int i = 1; i <= pieces; ++i) {
        const float t = float(i) / float(pieces);
        const float t2 = t * t;
        const float t3 = t2 * t;
        line.push_back(b * (2 * t3 - 3 * t2 + 1) + start * (t3 - 2 * t2 + t) + c * (3 * t2 - 2 * t3) + end * (t3 - t2));
    }
}

void Sketch::addCurve(const Points& points, Kind kind)
{
    Points knots = points;
    if (knots.size() < 2)
        return;
    const auto isSame = [](const zqVec2& a, const zqVec2& b) {
        return a.distance(b) < 1e-5f;
    };
    if (kind != Open) {
        // Begins at a corner if there is one.
        const auto corner = std::adjacent_find(knots.begin(), knots.end(), isSame);
        if (corner != knots.end())
            std::rotate(knots.begin(), corner + 1, knots.end());
        else
            knots.push_back(knots.front());
    }
    const size_t last = knots.size() - 1;
    const bool isRound = kind != Open && !isSame(knots[last - 1], knots[last]) && isSame(knots[0], knots[last])
        && std::adjacent_find(knots.begin(), knots.end(), isSame) == knots.end();
    Points line{knots[0]};
    for (size_t i = 0; i < last; ++i) {
        if (isSame(knots[i], knots[i + 1]))
            continue;
        const zqVec2& before = i > 0 ? knots[i - 1] : isRound ? knots[last - 1] : knots[0];
        const zqVec2& after = i + 2 <= last ? knots[i + 2] : isRound ? knots[1] : knots[last];
        appendSpline(line, isSame(before, knots[i]) ? knots[i] : before, knots[i], knots[i + 1],
            isSame(after, knots[i + 1]) ? knots[i + 1] : after);
    }
    addLine(line, kind);
}

void Sketch::addEllipse(const zqVec2& center, float radiusX, float radiusY, Kind kind)
{
    const int pieces = std::clamp(int(2 * Pi * std::max(std::fabs(radiusX), std::fabs(radiusY)) / FineStep), 16, 240);
    Points line;
    for (int i = 0; i < pieces; ++i) {
        const float angle = 2 * Pi * float(i) / float(pieces);
        line.push_back(center + zqVec2(radiusX * std::cos(angle), radiusY * std::sin(angle)));
    }
    addLine(line, kind);
}

void Sketch::addBody(const std::vector<Limb>& limbs, float softness, const std::vector<Limb>& openings)
{
    const auto isOpenAt = [&](const zqVec2& p) {
        return std::any_of(openings.begin(), openings.end(),
            [&](const Limb& opening) { return p.distance(opening.from) < opening.fromRadius; });
    };
    for (Points& outline : softOutline(limbs, softness)) {
        outline.pop_back();
        // The pieces between the openings begin behind one.
        const auto open = std::find_if(outline.begin(), outline.end(), isOpenAt);
        if (open == outline.end()) {
            addLine(outline, Solid);
            continue;
        }
        addLine(outline, Cover);
        std::rotate(outline.begin(), open, outline.end());
        outline.push_back(outline.front());
        Points piece;
        for (const zqVec2& p : outline) {
            if (!isOpenAt(p)) {
                piece.push_back(p);
                continue;
            }
            addLine(piece, Open);
            piece.clear();
        }
    }
}

void Sketch::addDot(const zqVec2& at, int points)
{
    m_strokes.push_back({{m_places.back().map(at)}, m_color, std::max(points, 1), m_solids.size()});
}

static float lengthOf(const Sketch::Points& line)
{
    float length = 0;
    for (size_t i = 1; i < line.size(); ++i)
        length += line[i].distance(line[i - 1]);
    return length;
}

void Sketch::brightenDots(int framePoints)
{
    constexpr float PointsPerUnit = 45; // of a drawn line
    constexpr float PointsPerWay = 25; // from one stroke to the next
    constexpr float MostBrightening = 7;
    float rest = 0;
    float others = 0;
    for (const Stroke& stroke : m_strokes) {
        rest += float(stroke.restPoints);
        others += PointsPerWay + lengthOf(stroke.line) * PointsPerUnit;
    }
    const float factor = std::clamp((float(framePoints) - others) / std::max(rest, 1.0f), 1.0f, MostBrightening);
    for (Stroke& stroke : m_strokes)
        stroke.restPoints = int(float(stroke.restPoints) * factor);
}

// What is left to see

bool Sketch::SolidShape::contains(const zqVec2& p) const
{
    if (!box.contains(p))
        return false;
    bool isInside = false;
    for (size_t i = 1; i < outline.size(); ++i) {
        const zqVec2& a = outline[i - 1];
        const zqVec2& b = outline[i];
        if ((a.y > p.y) != (b.y > p.y) && p.x < a.x + (p.y - a.y) / (b.y - a.y) * (b.x - a.x))
            isInside = !isInside;
    }
    return isInside;
}

bool Sketch::isHidden(const zqVec2& p, size_t solidsBehind) const
{
    return std::fabs(p.x) > Edge || std::fabs(p.y) > Edge
        || std::any_of(m_solids.begin() + long(solidsBehind), m_solids.end(),
            [&](const SolidShape& solid) { return solid.contains(p); });
}

void Sketch::addVisible(const Stroke& stroke, std::vector<Stroke>& visible) const
{
    const auto isSeen = [&](const zqVec2& p) {
        return !isHidden(p, stroke.solidsBehind);
    };
    if (stroke.restPoints > 0) {
        if (isSeen(stroke.line[0]))
            visible.push_back(stroke);
        return;
    }
    /// Where the line passes a border on the way from a seen point to a hidden one.
    const auto border = [&](zqVec2 seen, zqVec2 hidden) {
        for (int i = 0; i < 8; ++i) {
            const zqVec2 middle = (seen + hidden) / 2;
            (isSeen(middle) ? seen : hidden) = middle;
        }
        return seen;
    };

    std::vector<Points> pieces;
    bool wasSeen = isSeen(stroke.line[0]);
    if (wasSeen)
        pieces.push_back({stroke.line[0]});
    for (size_t i = 1; i < stroke.line.size(); ++i) {
        const zqVec2 from = stroke.line[i - 1];
        const zqVec2 way = stroke.line[i] - from;
        const int steps = std::max(1, int(std::ceil(way.magnitude() / FineStep)));
        zqVec2 last = from;
        for (int k = 1; k <= steps; ++k) {
            const zqVec2 p = from + way * (float(k) / float(steps));
            const bool isNowSeen = isSeen(p);
            if (isNowSeen && !wasSeen)
                pieces.push_back({border(p, last)});
            if (!isNowSeen && wasSeen)
                pieces.back().push_back(border(last, p));
            if (isNowSeen)
                pieces.back().push_back(p);
            wasSeen = isNowSeen;
            last = p;
        }
    }
    // A closed line that was cut open goes on over its first point.
    const bool isCut = pieces.size() > 1 && pieces.front().front().distance(stroke.line.front()) == 0
        && pieces.back().back().distance(stroke.line.front()) == 0;
    if (isCut) {
        Points& end = pieces.back();
        end.insert(end.end(), pieces.front().begin() + 1, pieces.front().end());
        pieces.erase(pieces.begin());
    }
    for (Points& piece : pieces)
        if (lengthOf(piece) > ShortestPiece)
            visible.push_back({std::move(piece), stroke.color, 0, 0});
}

std::vector<zqBezierPath> Sketch::paths() const
{
    std::vector<Stroke> strokes;
    for (const Stroke& stroke : m_strokes)
        addVisible(stroke, strokes);

    // Each stroke is followed by the nearest; closed ones may begin anywhere.
    std::vector<zqBezierPath> paths;
    zqVec2 beam = strokes.empty() ? zqVec2() : strokes[0].line[0];
    for (size_t done = 0; done < strokes.size(); ++done) {
        size_t nearest = done;
        size_t start = 0;
        float best = INFINITY;
        for (size_t i = done; i < strokes.size(); ++i) {
            const Points& line = strokes[i].line;
            const bool isClosed = line.size() > 3 && line.front().distance(line.back()) < Join;
            for (size_t k = 0; k < line.size(); k += isClosed || k + 1 == line.size() ? 1 : line.size() - 1) {
                const float distance = line[k].distance(beam);
                if (distance < best - 1e-4f) {
                    best = distance;
                    nearest = i;
                    start = k;
                }
            }
        }
        std::rotate(strokes.begin() + long(done), strokes.begin() + long(nearest), strokes.begin() + long(nearest) + 1);
        Stroke& stroke = strokes[done];
        Points& line = stroke.line;
        if (start > 0 && start + 1 == line.size()) {
            std::reverse(line.begin(), line.end());
        } else if (start > 0) {
            line.pop_back();
            std::rotate(line.begin(), line.begin() + long(start), line.end());
            line.push_back(line.front());
        }
        beam = line.back();

        const zqBezierCurve rest(line[0], line[0], line[0], line[0]);
        zqBezierPath path(stroke.restPoints > 0 ? std::vector<zqBezierCurve>(size_t(stroke.restPoints), rest)
                                                : fitCurves(line, Tolerance));
        path.setGradient(stroke.color);
        path.setColor(stroke.color.stops()[0].color);
        if (!path.isEmpty())
            paths.push_back(std::move(path));
    }
    return paths;
}
