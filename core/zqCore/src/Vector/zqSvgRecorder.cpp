#include "zqSvgRecorder.h"

#include <QPainter>

#include <algorithm>
#include <cmath>
#include <numeric>
#include <utility>

/// Paint darker than this in every channel, and of next to no hue, is black to the eye, which a beam can't draw.
/// Printers' black is no zero in any.
static constexpr int LightestBlack = 64;
static constexpr int MostTint = 16;
/// Darker colours are brightened up to this: a laser shows next to nothing below.
static constexpr int DimmestColor = 128;
static constexpr unsigned White = 0xFFFFFF;
/// Grounds that a drawing is seen on are this dark or light in every channel.
static constexpr int BlackPaper = 64;
static constexpr int WhitePaper = 224;
static constexpr double PageMargin = 0.01; ///< of the page

static zqVec2 toVec(const QPointF& p)
{
    return {float(p.x()), float(-p.y())};
}

static bool isBlack(const QColor& color)
{
    const auto [darkest, lightest] = std::minmax({color.red(), color.green(), color.blue()});
    return lightest < LightestBlack && lightest - darkest < MostTint;
}

static unsigned visible(const QColor& color)
{
    const unsigned rgb = color.rgb() & White;
    if (isBlack(color))
        return White;
    const int brightest = std::max({color.red(), color.green(), color.blue()});
    if (brightest >= DimmestColor)
        return rgb;
    const auto brightened = [=](int channel) {
        return channel * DimmestColor / brightest;
    };
    return qRgb(brightened(color.red()), brightened(color.green()), brightened(color.blue())) & White;
}

/// Of the strongest place; shadows are often gradients into nothing.
static double opacity(const QBrush& paint)
{
    const QGradient* gradient = paint.gradient();
    if (!gradient)
        return paint.color().alphaF();
    double strongest = 0;
    for (const QGradientStop& stop : gradient->stops())
        strongest = std::max(strongest, stop.second.alphaF());
    return strongest;
}

static double opacityAt(const QGradient& gradient, const QPointF& point)
{
    double place = 0;
    if (gradient.type() == QGradient::RadialGradient) {
        const auto& radial = static_cast<const QRadialGradient&>(gradient);
        place = QLineF(radial.center(), point).length() / radial.radius();
    } else {
        const auto& linear = static_cast<const QLinearGradient&>(gradient);
        const QPointF way = linear.finalStop() - linear.start();
        place = QPointF::dotProduct(point - linear.start(), way) / QPointF::dotProduct(way, way);
    }
    const QGradientStops stops = gradient.stops();
    const auto next = std::find_if(stops.begin(), stops.end(), [=](const auto& stop) { return stop.first >= place; });
    if (next == stops.begin() || next == stops.end())
        return (next == stops.end() ? stops.last() : stops.first()).second.alphaF();
    const auto last = std::prev(next);
    const double share = (place - last->first) / (next->first - last->first);
    return last->second.alphaF() * (1 - share) + next->second.alphaF() * share;
}

zqSvgRecorder::zqSvgRecorder(const Limits& limits)
{
    m_engine.limits = limits;
}

std::vector<zqBezierPath> zqSvgRecorder::takePaths()
{
    m_engine.leaveOutPapers();
    return std::move(m_engine.paths);
}

int zqSvgRecorder::metric(PaintDeviceMetric metric) const
{
    switch (metric) {
    case PdmWidth:
    case PdmHeight:
        return 1000;
    case PdmDepth:
        return 32;
    case PdmNumColors:
        return INT_MAX;
    case PdmDevicePixelRatio:
        return 1;
    case PdmDevicePixelRatioScaled:
        return int(devicePixelRatioFScale());
    default:
        return 96; // dots per inch
    }
}

zqSvgRecorder::Engine::Engine()
    : QPaintEngine(AllFeatures)
{
}

void zqSvgRecorder::Engine::drawPolygon(const QPointF* points, int count, PolygonDrawMode mode)
{
    QPolygonF polygon(count);
    std::copy(points, points + count, polygon.begin());
    QPainterPath path;
    path.addPolygon(polygon);
    QPainterPath closed = path;
    closed.closeSubpath();
    // Lines have no inside, whatever the brush. That of a row of them was painted before, as a polygon.
    const bool isLine = mode == PolylineMode;
    addShape(isLine && closed != m_lastPath ? path : closed, !isLine && state->brush().style() != Qt::NoBrush);
}

void zqSvgRecorder::Engine::drawPath(const QPainterPath& path)
{
    addShape(path, state->brush().style() != Qt::NoBrush);
}

bool zqSvgRecorder::Engine::isPaper(const QPainterPath& path, const QBrush& paint) const
{
    constexpr int Corners = 5;
    if (limits.page.isEmpty() || path.elementCount() > Corners || paint.gradient())
        return false;
    const auto [darkest, lightest] = std::minmax({paint.color().red(), paint.color().green(), paint.color().blue()});
    const QPointF margin(limits.page.width() * PageMargin, limits.page.height() * PageMargin);
    return (lightest < BlackPaper || darkest > WhitePaper)
        && painter()->combinedTransform().map(path).contains(
            QRectF(limits.page.topLeft() + margin, limits.page.bottomRight() - margin));
}

/// Where something reaches the edge, the ground is part of the picture: that of a flag has to be seen.
void zqSvgRecorder::Engine::leaveOutPapers()
{
    const auto margin = float(PageMargin * std::max(limits.page.width(), limits.page.height()));
    const zqVec2 corner = toVec(limits.page.topLeft()) + zqVec2(margin, -margin);
    const zqVec2 opposite = toVec(limits.page.bottomRight()) - zqVec2(margin, -margin);
    // Alone it is the whole picture, unless faint shapes on it were left out.
    bool isPart = limits.faintest <= 0 && m_papers.size() == paths.size();
    for (size_t i = 0; i < paths.size(); ++i) {
        const zqRect box = zqBezierPath::bounds({paths[i]});
        const bool isInside
            = box.left() > corner.x && box.top() < corner.y && box.right() < opposite.x && box.bottom() > opposite.y;
        isPart = isPart || (!isInside && std::find(m_papers.begin(), m_papers.end(), i) == m_papers.end());
    }
    for (; !isPart && !m_papers.empty(); m_papers.pop_back())
        paths.erase(paths.begin() + long(m_papers.back()));
}

void zqSvgRecorder::Engine::addShape(const QPainterPath& path, bool isFilled)
{
    const bool isStroked = state->pen().style() != Qt::NoPen;
    const QBrush paint = isFilled ? state->brush() : state->pen().brush();
    const double strength = state->opacity() * opacity(paint);
    if ((!isFilled && !isStroked) || strength <= 0 || strength < double(limits.faintest))
        return;
    const QTransform transform = painter()->combinedTransform();

    // A shape with a fill and a stroke is painted twice; it is one outline for the beam. The fill gives the colour
    // unless it is black or white.
    const bool isSecondCoat = m_shapeStart < paths.size() && transform == m_lastTransform && path == m_lastPath;
    if (!isSecondCoat) {
        m_lastPath = path;
        m_lastTransform = transform;
        m_shapeStart = paths.size();
        addCurves(transform.map(path));
        if (isFilled)
            completeFilledShape();
        if (isFilled && m_shapeStart < paths.size() && isPaper(path, paint))
            m_papers.push_back(m_shapeStart);
        if (isFilled && strength * edgeStrength(paint, path.boundingRect()) < double(limits.faintest))
            return forgetShape();
    } else if (!m_papers.empty() && m_papers.back() == m_shapeStart) {
        if (isFilled && isPaper(path, paint))
            return; // one sheet upon the other
        m_papers.pop_back(); // it has a border
    } else if (paths[m_shapeStart].gradient().isValid() || paths[m_shapeStart].color() != White) {
        return;
    }
    setPaint(paint, path.boundingRect());
}

/// What part of its strength a gradient has along the edge of the last shape: shadows and shine end before it.
double zqSvgRecorder::Engine::edgeStrength(const QBrush& brush, const QRectF& box) const
{
    const QGradient* gradient = brush.gradient();
    const bool isKnown = gradient && gradient->spread() == QGradient::PadSpread
        && (gradient->type() == QGradient::LinearGradient || gradient->type() == QGradient::RadialGradient);
    const double strongest = opacity(brush);
    if (!isKnown || strongest <= 0)
        return 1;
    constexpr int Samples = 4; // of a curve
    const QTransform toGradient = gradientPlace(brush, box).inverted();
    double strength = 0;
    double length = 0;
    for (size_t i = m_shapeStart; i < paths.size(); ++i) {
        for (const zqBezierCurve& curve : paths[i].data()) {
            const double part = double(curve.length(Samples)) / Samples;
            length += part * Samples;
            for (int k = 0; k < Samples; ++k) {
                const zqVec2 point = curve.getPoint((float(k) + 0.5f) / Samples);
                strength += part * opacityAt(*gradient, toGradient.map(QPointF(double(point.x), -double(point.y))));
            }
        }
    }
    return length > 0 ? strength / length / strongest : 1;
}

void zqSvgRecorder::Engine::forgetShape()
{
    for (size_t i = m_shapeStart; i < paths.size(); ++i)
        m_curves -= paths[i].size();
    paths.resize(m_shapeStart);
}

/// From the gradient's units to the page's.
QTransform zqSvgRecorder::Engine::gradientPlace(const QBrush& brush, const QRectF& box) const
{
    const QTransform place = brush.transform() * painter()->combinedTransform();
    return brush.gradient()->coordinateMode() == QGradient::LogicalMode
        ? place
        : QTransform(box.width(), 0, 0, box.height(), box.x(), box.y()) * place;
}

void zqSvgRecorder::Engine::setPaint(const QBrush& brush, const QRectF& box)
{
    unsigned color = visible(brush.color());
    zqGradient gradient;
    if (const QGradient* source = brush.gradient()) {
        std::vector<zqGradient::Stop> stops;
        for (const QGradientStop& stop : source->stops())
            stops.push_back({float(stop.first), visible(stop.second)});
        color = stops.empty() ? color : stops.back().color;
        if (source->type() == QGradient::LinearGradient && stops.size() > 1) {
            const auto* linear = static_cast<const QLinearGradient*>(source);
            const QTransform place = gradientPlace(brush, box);
            gradient = zqGradient(toVec(place.map(linear->start())), toVec(place.map(linear->finalStop())), stops);
        }
    }
    for (size_t i = m_shapeStart; i < paths.size(); ++i) {
        paths[i].setColor(color);
        paths[i].setGradient(gradient);
    }
}

void zqSvgRecorder::Engine::addCurves(const QPainterPath& path)
{
    zqVec2 position;
    for (int i = 0; i < path.elementCount() && !isFull; ++i) {
        const QPainterPath::Element& element = path.elementAt(i);
        const zqVec2 point = toVec(element);
        if (element.isMoveTo()) {
            m_isNextPath = true;
        } else if (element.isLineTo()) {
            addCurve(zqBezierCurve::line(position, point));
        } else if (i + 2 < path.elementCount()) {
            const zqVec2 end = toVec(path.elementAt(i + 2));
            addCurve({position, end, point, toVec(path.elementAt(i + 1))});
            position = end;
            i += 2;
            continue;
        }
        position = point;
    }
}

static bool isLine(const zqBezierCurve& curve)
{
    constexpr float MostBend = 1e-3f; // of its length
    const zqVec2 way = curve.end() - curve.start();
    const auto isBeside = [&](const zqVec2& control) {
        const zqVec2 to = control - curve.start();
        return std::fabs(way.x * to.y - way.y * to.x) > MostBend * (way.x * way.x + way.y * way.y);
    };
    return !isBeside(curve.control1()) && !isBeside(curve.control2());
}

/// A line there and back along itself has no area, as that from the middle of a pie that is a whole circle.
static bool isSpoke(const zqBezierCurve& there, const zqBezierCurve& back)
{
    constexpr float Tolerance = 1e-3f; // of its length
    return there.start().distance(back.end()) < Tolerance * there.start().distance(there.end()) && isLine(there)
        && isLine(back);
}

static float lengthOf(const std::vector<zqBezierCurve>& curves)
{
    constexpr int Samples = 8; // of a curve
    return std::accumulate(curves.begin(), curves.end(), 0.0f,
        [](float length, const zqBezierCurve& curve) { return length + curve.length(Samples); });
}

/// Gives the outlines of a filled shape the side that many files leave out, as the fill shows it anyway, and takes away
/// the spokes, which it hides.
void zqSvgRecorder::Engine::completeFilledShape()
{
    constexpr float Hair = 1e-3f; // of its size; an outline that ends this close to its start is closed
    for (size_t i = m_shapeStart; i < paths.size(); ++i) {
        std::vector<zqBezierCurve> all = paths[i].data();
        const zqRect box = zqBezierPath::bounds({paths[i]});
        const zqVec2 start = all.front().start(), end = all.back().end();
        if (end.distance(start) > Hair * std::max(box.width(), box.height()))
            all.push_back(zqBezierCurve::line(end, start));
        std::vector<zqBezierCurve> outline;
        for (const zqBezierCurve& curve : all) {
            if (!outline.empty() && isSpoke(outline.back(), curve))
                outline.pop_back();
            else
                outline.push_back(curve);
        }
        while (outline.size() > 2 && isSpoke(outline.back(), outline.front())) {
            outline.pop_back();
            outline.erase(outline.begin());
        }
        // A shape that is nothing but a line stays.
        if (outline.size() == paths[i].size() || lengthOf(outline) < lengthOf(all) / 2)
            continue;
        const size_t curves = m_curves - paths[i].size() + outline.size();
        if (curves >= limits.maxCurves) {
            isFull = true;
            continue;
        }
        m_curves = curves;
        paths[i] = zqBezierPath(std::move(outline));
    }
}

void zqSvgRecorder::Engine::addCurve(const zqBezierCurve& curve)
{
    const zqRect box = curve.bounds();
    const float size = zqVec2(box.width(), box.height()).magnitude();
    const bool hasLength = size > 0 && std::isfinite(size);
    if (!hasLength)
        return;
    isFull = isFull || m_curves + 1 >= limits.maxCurves;
    if (isFull)
        return;
    ++m_curves;
    if (std::exchange(m_isNextPath, false) || paths.size() == m_shapeStart)
        paths.emplace_back();
    paths.back().add(curve);
}
