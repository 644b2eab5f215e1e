#include "zqBezierCurveDrawer.h"

#include "zqColorEffect.h"
#include "zqMaths.h"
#include "zqRendererOpenlase.h"

#include <algorithm>
#include <chrono>

static constexpr size_t MaxPointsInAll = 4000;
static constexpr int MaxPointsOfCurve = 30;
static constexpr int PointsPerUnit = 100;
static constexpr int HueOverHeight = 223; ///< degrees of a colour effect over the height of a drawing
static constexpr float PictureEdge = 1.05f; ///< laser units
/// Every colour effect repeats within this time.
static constexpr int EffectPeriodMs = 8000000;

static zqVec2 toLaser(const zqVec2& p, bool isUnited)
{
    return isUnited ? zqMaths::unitedToLaserCoords(p) : p;
}

static zqRect toUnited(const zqRect& rect, bool isUnited)
{
    return isUnited ? rect : zqMaths::laserToUnitedCoords(rect);
}

/// Once the limit is reached, every further polyline keeps only its first point.
static void limitPoints(zqBezierCurveDrawer::Polylines& lines)
{
    size_t taken = 0;
    for (std::vector<OLPoint>& line : lines) {
        const size_t left = MaxPointsInAll - std::min(taken, MaxPointsInAll);
        line.resize(std::min(line.size(), std::max<size_t>(left, 1)));
        taken += line.size();
    }
}

void zqBezierCurveDrawer::setColorEffect(const ColorEffect& effect)
{
    if (effect >= NoEffect && effect <= Rainbow)
        m_colorEffect = effect;
}

static bool isVisible(const zqBezierCurveObject& object)
{
    const zqVec2 corner1 = toLaser({object.dim().left(), object.dim().bottom()}, object.unitedCoordinates());
    const zqVec2 corner2 = toLaser({object.dim().right(), object.dim().top()}, object.unitedCoordinates());
    return corner1.x < PictureEdge && corner2.x > -PictureEdge && corner1.y < PictureEdge && corner2.y > -PictureEdge;
}

static void addDrawingData(zqBezierCurveDrawer::Polylines& lines, const zqBezierCurveObject& object)
{
    if (!isVisible(object))
        return;
    for (const zqBezierPath& path : object.data()) {
        std::vector<OLPoint> line;
        for (const zqBezierCurve& curve : path.data()) {
            const int count = curve.pointCount(PointsPerUnit, MaxPointsOfCurve);
            for (int i = 0; i < count; ++i) {
                const zqVec2 point = curve.getPoint(float(i) / float(count - 1));
                const zqVec2 p = toLaser(point, object.unitedCoordinates());
                if (zqMaths::isValidLaserPoint(p))
                    line.push_back({p.x, p.y, 0, path.colorAt(point)});
            }
        }
        if (!line.empty())
            lines.push_back(std::move(line));
    }
}

zqBezierCurveDrawer::Polylines zqBezierCurveDrawer::getDrawingData(const zqBezierCurveObject& object, bool safe) const
{
    Polylines lines;
    addDrawingData(lines, object);
    if (safe)
        limitPoints(lines);
    return lines;
}

zqBezierCurveDrawer::Polylines zqBezierCurveDrawer::getDrawingData(const zqBezierCurveFrame& frame, bool safe) const
{
    Polylines lines;
    for (const zqBezierCurveObject& object : frame.objects())
        addDrawingData(lines, object);
    if (safe)
        limitPoints(lines);
    return lines;
}

zqBezierCurveDrawer::Polylines zqBezierCurveDrawer::getBezierData(const zqBezierCurveObject& object, bool safe) const
{
    Polylines strips;
    for (const zqBezierPath& path : object.data()) {
        if (path.isEmpty())
            continue;
        std::vector<OLPoint> strip;
        const auto add = [&](const zqVec2& point) {
            const zqVec2 p = toLaser(point, object.unitedCoordinates());
            strip.push_back({p.x, p.y, 0, path.color()});
        };
        for (const zqBezierCurve& curve : path.data()) {
            add(curve.start());
            add(curve.control1());
            add(curve.control2());
        }
        add(path.data().back().end());
        strips.push_back(std::move(strip));
    }
    if (safe)
        limitPoints(strips);
    return strips;
}

void zqBezierCurveDrawer::innerDraw(zqRendererOpenlase* renderer, const zqBezierCurveObject& object) const
{
    innerDraw(renderer, getDrawingData(object, true), toUnited(object.dim(), object.unitedCoordinates()));
}

void zqBezierCurveDrawer::innerDraw(zqRendererOpenlase* renderer, const zqBezierCurveFrame& frame) const
{
    const bool isUnited = !frame.isEmpty() && frame.objects().front().unitedCoordinates();
    innerDraw(renderer, getDrawingData(frame, true), toUnited(frame.dim(), isUnited));
}

template <typename ColorOf>
static void drawLines(zqRendererOpenlase* renderer, const zqBezierCurveDrawer::Polylines& lines, ColorOf colorOf)
{
    for (const std::vector<OLPoint>& line : lines) {
        renderer->begin(OL_LINESTRIP);
        for (const OLPoint& p : line)
            renderer->vertex(p.x, p.y, colorOf(p));
        renderer->end();
    }
}

template <typename Effect>
static void drawWithEffect(
    zqRendererOpenlase* renderer, const zqBezierCurveDrawer::Polylines& lines, const zqRect& dim, int decay)
{
    using namespace std::chrono;
    Effect effect(decay);
    const auto now = duration_cast<milliseconds>(steady_clock::now().time_since_epoch());
    effect.time = float(now.count() % EffectPeriodMs);
    drawLines(renderer, lines, [&](const OLPoint& p) { return effect.getColor({p.x, p.y}, dim); });
}

void zqBezierCurveDrawer::innerDraw(zqRendererOpenlase* renderer, const Polylines& lines, const zqRect& unitedDim) const
{
    switch (m_colorEffect) {
    case NoEffect:
        return drawLines(renderer, lines, [](const OLPoint& p) { return p.color; });
    case Gradient:
        return drawWithEffect<zqColorEffectOne>(renderer, lines, unitedDim, HueOverHeight);
    case Stripes:
        return drawWithEffect<zqColorEffectTwo>(renderer, lines, unitedDim, HueOverHeight);
    case Rainbow:
        return drawWithEffect<zqColorEffectThree>(renderer, lines, unitedDim, HueOverHeight);
    }
}
