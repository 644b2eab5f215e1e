#include "zqSvgReader.h"

#include "zqSimpleCrypt.h"
#include "zqSvgGuard.h"
#include "zqSvgRecorder.h"

#include <QDebug>
#include <QPainter>
#include <QSvgRenderer>

#include <algorithm>
#include <cmath>

/// Drawings of at most this many curves are moved to the middle on request.
static constexpr int MaxCentredCurves = 199;
/// Curves that reach further out than this (laser units) are left out: they show nothing and cost memory.
static constexpr float FarOutside = 10;
/// Shapes of less opacity are shadows and shine, which as outlines would look like everything else.
static constexpr float Faintest = 1.0f / 3;

zqSvgReader::Drawing zqSvgReader::read(const QByteArray& svg)
{
    const QByteArray text = zqSvgGuard::harmless(svg);
    QSvgRenderer renderer;
    if (text.isEmpty() || !renderer.load(text))
        return {};
    // Painted onto its own view box, the drawing keeps its units.
    const QRectF page = renderer.viewBoxF();
    Drawing drawing;
    // A drawing that is faint as a whole is no shadow.
    for (const float faintest : {Faintest, 0.0f}) {
        if (!drawing.paths.empty())
            break;
        zqSvgRecorder recorder({MaxCurves, faintest, page});
        {
            QPainter painter(&recorder);
            renderer.render(&painter, page);
        }
        drawing.paths = recorder.takePaths();
        drawing.isCut = recorder.isFull();
    }
    drawing.pageSize = {float(page.width()), float(page.height())};
    if (!page.topLeft().isNull())
        for (zqBezierPath& path : drawing.paths)
            path.translate({float(-page.x()), float(page.y())});
    return drawing;
}

/// Scales and moves the paths so that a rectangle fills the picture, its aspect kept.
static void fit(std::vector<zqBezierPath>& paths, const zqRect& rect)
{
    const float size = std::max(rect.width(), rect.height());
    if (!(size > 0) || !std::isfinite(size))
        return;
    for (zqBezierPath& path : paths) {
        path.translate(-rect.center());
        path.scale(2 / size);
    }
}

/// A browser doesn't show what lies beside the page, so its maker may have forgotten it there. A drawing without
/// anything on its page is taken as it is.
static void dropPathsBeside(const zqRect& page, std::vector<zqBezierPath>& paths)
{
    const auto isBeside = [&](const zqBezierPath& path) {
        const zqRect box = zqBezierPath::bounds({path});
        return box.left() > page.right() || box.right() < page.left() || box.bottom() > page.top()
            || box.top() < page.bottom();
    };
    const auto beside
        = std::stable_partition(paths.begin(), paths.end(), [&](const zqBezierPath& path) { return !isBeside(path); });
    if (beside != paths.begin())
        paths.erase(beside, paths.end());
}

static bool isFarOutside(const zqBezierCurve& curve)
{
    const zqRect box = curve.bounds();
    const bool isNear
        = box.left() > -FarOutside && box.right() < FarOutside && box.bottom() > -FarOutside && box.top() < FarOutside;
    return !isNear;
}

/// Leaves out curves that lie far outside; a path with such a gap goes on as another one.
static std::vector<zqBezierPath> withoutFarCurves(const std::vector<zqBezierPath>& paths)
{
    std::vector<zqBezierPath> kept;
    for (const zqBezierPath& path : paths) {
        bool isOpen = false;
        for (const zqBezierCurve& curve : path.data()) {
            if (isFarOutside(curve)) {
                isOpen = false;
                continue;
            }
            if (!isOpen) {
                kept.emplace_back();
                kept.back().setColor(path.color());
                kept.back().setGradient(path.gradient());
            }
            kept.back().add(curve);
            isOpen = true;
        }
    }
    return kept;
}

/// Joins paths of one colour where the next begins within `snap` of the last one's end.
static std::vector<zqBezierPath> joined(const std::vector<zqBezierPath>& paths, float snap)
{
    std::vector<zqBezierPath> result;
    for (const zqBezierPath& path : paths) {
        const bool isNext = !result.empty() && !path.isEmpty() && !result.back().isEmpty()
            && result.back().color() == path.color() && !result.back().gradient().isValid()
            && !path.gradient().isValid() && result.back().data().back().end().distance(path.data()[0].start()) < snap;
        if (!isNext) {
            result.push_back(path);
            continue;
        }
        zqBezierCurve first = path.data()[0];
        first.setStart(result.back().data().back().end());
        result.back().add(first);
        for (size_t i = 1; i < path.data().size(); ++i)
            result.back().add(path.data()[i]);
    }
    return result;
}

/// The middle of the drawing's part inside a rectangle; of all when there is none.
static zqVec2 middleWithin(const zqRect& rect, const zqRect& drawing)
{
    if (!rect.overlaps(drawing))
        return drawing.center();
    const zqVec2 corner(std::max(rect.left(), drawing.left()), std::max(rect.bottom(), drawing.bottom()));
    const zqVec2 opposite(std::min(rect.right(), drawing.right()), std::min(rect.top(), drawing.top()));
    return (corner + opposite) / 2;
}

zqBezierCurveObject zqSvgReader::loadSvg(
    const QString& path, Type type, float snap, bool centre, float x1, float y1, float x2, float y2)
{
    const QString file = zqSimpleCrypt::locate(path);
    Drawing drawing = file.isEmpty() ? Drawing() : read(zqSimpleCrypt::instance()->readFile(file));
    if (drawing.paths.empty()) {
        qWarning() << "Can't read the drawing" << path;
        return {};
    }

    if (type != PageUnits) {
        zqRect rect(0, -drawing.pageSize.y, drawing.pageSize.x, drawing.pageSize.y);
        if (x1 != -1 && y1 != -1 && x2 != -1 && y2 != -1) {
            rect = zqRect::fromCorners({x1, -y1}, {x2, -y2});
        } else {
            dropPathsBeside(rect, drawing.paths);
            if (type == FitDrawing)
                rect = zqBezierPath::bounds(drawing.paths);
        }
        if (centre && zqBezierCurveObject(drawing.paths).totalPoints() <= MaxCentredCurves)
            rect = rect.moved(middleWithin(rect, zqBezierPath::bounds(drawing.paths)) - rect.center());
        fit(drawing.paths, rect);
        drawing.paths = withoutFarCurves(drawing.paths);
    }
    zqBezierCurveObject object(snap > 0 ? joined(drawing.paths, snap) : std::move(drawing.paths));
    object.setCut(drawing.isCut);
    return object;
}

zqRect zqSvgReader::svgDimByInterpolation(const std::vector<zqBezierPath>& paths, int samples)
{
    zqRect bounds;
    bool isFirst = true;
    const int last = std::max(samples, 2) - 1;
    for (const zqBezierPath& path : paths)
        for (const zqBezierCurve& curve : path.data())
            for (int i = 0; i <= last; ++i) {
                const zqVec2 p = curve.getPoint(float(i) / float(last));
                const zqRect point(p.x, p.y, 0, 0);
                bounds = isFirst ? point : bounds.united(point);
                isFirst = false;
            }
    return bounds;
}
