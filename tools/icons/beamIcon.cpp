#include "beamIcon.h"

#include "zqFilterMath.h"
#include "zqRect.h"

#include <QColor>

#include <algorithm>
#include <cstdlib>
#include <vector>

namespace {

constexpr float Side = 240; ///< units of the icon
constexpr float Margin = 24;
constexpr float ExactMargin = 6; ///< figures seldom reach the edge of the beam's square
constexpr float MostZoom = 3;
constexpr float Tolerance = 0.8f; ///< by which a line may miss its points
constexpr float White = 0.22f; ///< of strong light in every colour
constexpr float ExactWhite = 0.12f; ///< less: how pale a colour is tells something
constexpr int ColorTolerance = 40; ///< by which a channel may differ along a line

/// A line of one colour.
struct Line
{
    QColor color;
    std::vector<zqVec2> points;
};

QColor colorOf(const zqVertex& point, bool isExact)
{
    const float brightest = isExact ? 1 : std::max({point.r(), point.g(), point.b(), 0.01f});
    const float white = isExact ? ExactWhite : White;
    const auto channel = [=](float light) {
        return double(white + (1 - white) * clamp01(light / brightest));
    };
    return QColor::fromRgbF(channel(point.r()), channel(point.g()), channel(point.b()));
}

bool isNear(const QColor& a, const QColor& b)
{
    return std::abs(a.red() - b.red()) + std::abs(a.green() - b.green()) + std::abs(a.blue() - b.blue())
        < ColorTolerance;
}

std::vector<Line> linesOf(const zqVertexFrame& frame, bool isExact)
{
    std::vector<Line> lines;
    bool isLit = false;
    for (const zqVertex& point : frame) {
        if (!point.isBlank()) {
            const zqVec2 place(point.x(), point.y());
            const QColor color = colorOf(point, isExact);
            if (!isLit) {
                lines.push_back({color, {}});
            } else if (!isNear(color, lines.back().color)) {
                const zqVec2 joint = lines.back().points.back();
                lines.push_back({color, {joint}});
            }
            lines.back().points.push_back(place);
        }
        isLit = !point.isBlank();
    }
    return lines;
}

/// A dot wherever the beam arrives lit and stays for a while.
std::vector<Line> restsOf(const zqVertexFrame& frame)
{
    std::vector<Line> rests;
    for (auto arrival = frame.begin(); arrival != frame.end();) {
        const auto departure = std::find_if(arrival + 1, frame.end(),
            [&](const zqVertex& point) { return point.x() != arrival->x() || point.y() != arrival->y(); });
        const auto lit = std::find_if(arrival + 1, departure, [](const zqVertex& point) { return !point.isBlank(); });
        if (!arrival->isBlank() && lit != departure)
            rests.push_back({colorOf(*lit, true), {{lit->x(), lit->y()}}});
        arrival = departure;
    }
    return rests;
}

zqRect boxAround(const std::vector<Line>& lines)
{
    zqRect box = {lines[0].points[0].x, lines[0].points[0].y, 0, 0};
    for (const Line& line : lines)
        for (const zqVec2& point : line.points)
            box = box.united({point.x, point.y, 0, 0});
    return box;
}

/// Brings the box to the icon's square, y down.
void fit(std::vector<Line>& lines, const zqRect& box, float margin)
{
    const float inner = Side - 2 * margin;
    const float scale = std::min(inner / std::max({box.width(), box.height(), 0.01f}), MostZoom * inner / 2);
    for (Line& line : lines)
        for (zqVec2& point : line.points) {
            const zqVec2 fromCenter = (point - box.center()) * scale;
            point = {Side / 2 + fromCenter.x, Side / 2 - fromCenter.y};
        }
}

float distanceFromLine(const zqVec2& p, const zqVec2& a, const zqVec2& b)
{
    const float length = a.distance(b);
    if (length < Tolerance)
        return p.distance(a);
    return std::fabs((b.x - a.x) * (a.y - p.y) - (a.x - p.x) * (b.y - a.y)) / length;
}

/// Keeps the points that the line can't do without, between two that stay.
void simplify(const std::vector<zqVec2>& points, size_t first, size_t last, std::vector<zqVec2>& kept)
{
    size_t farthest = first;
    float most = Tolerance;
    for (size_t i = first + 1; i < last; ++i) {
        const float distance = distanceFromLine(points[i], points[first], points[last]);
        if (distance > most) {
            most = distance;
            farthest = i;
        }
    }
    if (farthest != first) {
        simplify(points, first, farthest, kept);
        kept.push_back(points[farthest]);
        simplify(points, farthest, last, kept);
    }
}

QByteArray pathOf(const Line& line)
{
    std::vector<zqVec2> kept{line.points.front()};
    simplify(line.points, 0, line.points.size() - 1, kept);
    kept.push_back(line.points.back());
    QByteArray path = "<path stroke='" + line.color.name().toUtf8() + "' d='M";
    for (const zqVec2& point : kept)
        path += QByteArray::number(double(point.x), 'f', 1) + ' ' + QByteArray::number(double(point.y), 'f', 1) + ' ';
    path.chop(1);
    return path + (kept[0].distance(kept.back()) == 0 && kept.size() == 2 ? "h.1'/>" : "'/>");
}

QByteArray pathsOf(const std::vector<Line>& lines)
{
    QByteArray paths;
    for (const Line& line : lines)
        paths += pathOf(line) + '\n';
    return paths;
}

QByteArray svgOf(const QByteArray& drawing)
{
    return "<svg xmlns='http://www.w3.org/2000/svg' xmlns:xlink='http://www.w3.org/1999/xlink' viewBox='0 0 240 240' "
           "fill='none' stroke-linecap='round' stroke-linejoin='round'>\n"
        + drawing + "</svg>\n";
}
} // namespace

float litLength(const zqVertexFrame& frame)
{
    float length = 0;
    for (size_t i = 1; i < frame.size(); ++i)
        if (!frame[i].isBlank() && !frame[i - 1].isBlank())
            length += zqVec2(frame[i].x(), frame[i].y()).distance({frame[i - 1].x(), frame[i - 1].y()});
    return length;
}

QByteArray iconOf(const zqVertexFrame& frame)
{
    std::vector<Line> lines = linesOf(frame, false);
    if (lines.empty())
        return {};
    fit(lines, boxAround(lines), Margin);
    return svgOf("<defs><g id='lines'>\n" + pathsOf(lines)
        + "</g></defs>\n"
          "<use xlink:href='#lines' stroke-width='18' stroke-opacity='.1'/>\n"
          "<use xlink:href='#lines' stroke-width='11' stroke-opacity='.2'/>\n"
          "<use xlink:href='#lines' stroke-width='4.5'/>\n");
}

/// These are shown small: a glow would blur them.
QByteArray exactIconOf(const zqVertexFrame& frame, const zqVertexFrame& trail)
{
    const auto group = [](const QByteArray& style, std::vector<Line> lines) {
        fit(lines, {-1, -1, 2, 2}, ExactMargin);
        return "<g " + style + ">\n" + pathsOf(lines) + "</g>\n";
    };
    return svgOf(group("stroke-width='5' stroke-opacity='.35'", linesOf(trail, true))
        + group("stroke-width='7'", linesOf(frame, true)) + group("stroke-width='13'", restsOf(frame)));
}
