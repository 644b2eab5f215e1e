#include "drawTools.h"

#include "zq3dBezierCurve.h"
#include "zqMaths.h"
#include "zqTextLabel.h"

#include <QColor>

#include <cmath>

/// Degrees of hue from point to point.
static constexpr int ShapeHueStep = 4;
static constexpr int LineHueStep = 9;
static constexpr int CurveHueStep = 1;
/// A rainbow needs points to change its colour at.
static constexpr int LinePieces = 10;
static constexpr int EdgePieces = 21;
static constexpr int CurvePoints = 90;
static constexpr int EllipsePieces = 90;
static constexpr float FontSize = 0.0625f;

static int hueOf(const QColor& color)
{
    return color.hsvHue() < 0 ? -1 : qRound(color.hsvHueF() * 360) % 360;
}

RunningHue::RunningHue(uint32_t color)
    : m_hue(hueOf(color))
{
}

uint32_t RunningHue::paint(uint32_t color, int step)
{
    const QColor own(color);
    const int hue = m_hue ? *m_hue : hueOf(own);
    m_hue = hue + step < 360 ? hue + step : 0;
    return QColor::fromHsv(hue, own.hsvSaturation(), own.value()).rgb();
}

static void paintWheel(PointVector& points, RunningHue& hue)
{
    for (OLPoint& point : points)
        point.color = hue.paint(point.color, ShapeHueStep);
}

static OLPoint recoloured(OLPoint point, uint32_t color)
{
    point.color = color;
    return point;
}

static OLPoint between(const OLPoint& a, const OLPoint& b, float part)
{
    return {a.x + (b.x - a.x) * part, a.y + (b.y - a.y) * part, 0, a.color};
}

static zqVec3 placeOf(const OLPoint& point)
{
    return {point.x, point.y, 0};
}

static bool isDragged(const PathAnchor& anchor)
{
    return anchor.handle.x != anchor.point.x || anchor.handle.y != anchor.point.y;
}

/// The way between two anchors as a curve, null when it is straight. The first anchor of a path has no handle: the
/// curve leaves it towards where it arrives.
static std::optional<zq3dBezierCurve> curveBetween(const PathAnchor& from, const PathAnchor& to, bool isFirst)
{
    if (to.isReachedStraight || (!isDragged(to) && !isDragged(from)))
        return {};
    zq3dBezierCurve curve;
    curve.start = placeOf(from.point);
    curve.end = placeOf(to.point);
    curve.control2 = isDragged(to) ? curve.end * 2 - placeOf(to.handle) : placeOf(from.handle);
    curve.control1 = isFirst ? curve.control2 : placeOf(from.handle);
    return curve;
}

PointVector drawPath(const std::vector<PathAnchor>& anchors)
{
    PointVector line;
    RunningHue hue(anchors.front().point.color);
    for (size_t i = 0; i < anchors.size(); ++i) {
        const PathAnchor& from = anchors[i];
        const uint32_t color = from.point.color;
        if (i == 0 && from.isOnWheel)
            line.push_back(recoloured(from.point, hue.paint(color, LineHueStep)));
        else if (!from.isOnWheel)
            line.push_back(from.point);
        if (i + 1 == anchors.size())
            break;

        const PathAnchor& to = anchors[i + 1];
        if (const auto curve = curveBetween(from, to, i == 0)) {
            for (int k = 0; k < CurvePoints; ++k) {
                const zqVec3 place = curve->getPoint(float(k) / (CurvePoints - 1));
                line.push_back({place.x, place.y, 0, to.isOnWheel ? hue.paint(color, CurveHueStep) : to.point.color});
            }
        } else if (to.isOnWheel) {
            for (int k = 1; k <= LinePieces; ++k)
                line.push_back(
                    recoloured(between(from.point, to.point, float(k) / LinePieces), hue.paint(color, LineHueStep)));
        } else {
            line.push_back(recoloured(from.point, to.point.color));
        }
    }
    return line;
}

static bool isOnePlace(const OLPoint& a, const OLPoint& b)
{
    return a.x == b.x && a.y == b.y;
}

PointVector drawRectangle(const OLPoint& start, const OLPoint& end, bool isOnWheel)
{
    if (isOnePlace(start, end))
        return {};
    const uint32_t color = start.color;
    const PointVector corners
        = {start, {start.x, end.y, 0, color}, {end.x, end.y, 0, color}, {end.x, start.y, 0, color}, start};
    if (!isOnWheel)
        return corners;

    PointVector line;
    for (size_t edge = 0; edge + 1 < corners.size(); ++edge)
        for (int k = 0; k <= EdgePieces; ++k)
            line.push_back(between(corners[edge], corners[edge + 1], float(k) / EdgePieces));
    RunningHue hue;
    paintWheel(line, hue);
    return line;
}

PointVector drawEllipse(const OLPoint& start, const OLPoint& end, bool isOnWheel)
{
    if (isOnePlace(start, end))
        return {};
    const OLPoint middle = between(start, end, 0.5f);
    const float radiusX = std::fabs(end.x - start.x) / 2;
    const float radiusY = std::fabs(end.y - start.y) / 2;
    PointVector line;
    for (int k = 0; k <= EllipsePieces; ++k) {
        const float angle = float(k) / EllipsePieces * zqMaths::TwoPi;
        line.push_back({middle.x + std::cos(angle) * radiusX, middle.y + std::sin(angle) * radiusY, 0, start.color});
    }
    if (isOnWheel) {
        RunningHue hue;
        paintWheel(line, hue);
    }
    return line;
}

std::vector<PointVector> drawText(const QString& text, float size, int font, const OLPoint& place)
{
    zqTextLabel label({}, FontSize * size, {place.x, place.y});
    label.setColor(place.color);
    label.setFont(font);
    label.setText(text);

    std::vector<PointVector> lines = label.getDrawingData();
    RunningHue hue;
    for (PointVector& line : lines)
        paintWheel(line, hue);
    return lines;
}
