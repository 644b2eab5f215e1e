#include "zqPreviewHelper.h"

#include "zqBezierCurveDrawer.h"
#include "zqColorUtil.h"

#include <QPainter>

#include <algorithm>
#include <cmath>

static constexpr float LineWidth = 4; ///< pixels
/// Longer drawings get thinner lines, or a filigree would be a white spot. In sides of half a picture.
static constexpr float UsualLength = 30;
static constexpr float ThinnestLine = 0.3f; ///< times the usual width

/// Cuts to whole pixels. What is meant to lie on one may be a rounding error below it.
static int wholePixel(float position)
{
    return int(position + 0.01f);
}

static void drawLines(QPainter& painter, const std::vector<OLPoint>& points, float size, float scale, float width)
{
    const auto toPixel = [=](const OLPoint& point) {
        return QPoint(
            wholePixel((point.x * scale * 0.5f + 0.5f) * size), wholePixel((0.5f - point.y * scale * 0.5f) * size));
    };
    for (size_t i = 1; i < points.size(); ++i) {
        const unsigned color = points[i].color & 0xFFFFFF;
        if (color == 0)
            continue;
        painter.setPen(QPen(QColor(QRgb(color)), double(width)));
        painter.drawLine(toPixel(points[i - 1]), toPixel(points[i]));
    }
}

static float litLength(const std::vector<std::vector<OLPoint>>& polylines)
{
    float length = 0;
    for (const auto& points : polylines)
        for (size_t i = 1; i < points.size(); ++i)
            if ((points[i].color & 0xFFFFFF) != 0)
                length += std::hypot(points[i].x - points[i - 1].x, points[i].y - points[i - 1].y);
    return length;
}

QImage zqPreviewHelper::drawLaserImageFromPolylines(
    const std::vector<std::vector<OLPoint>>& polylines, int size, float scale)
{
    QImage picture(size, size, QImage::Format_ARGB32);
    picture.fill(Qt::transparent);
    const float thinning = std::clamp(UsualLength / std::max(litLength(polylines), 1.0f), ThinnestLine, 1.0f);
    QPainter painter(&picture);
    for (const auto& points : polylines)
        drawLines(painter, points, float(size), scale, LineWidth * thinning);
    return picture;
}

QImage zqPreviewHelper::drawLaserImageFromPoints(const std::vector<OLPoint>& points, int size, float scale)
{
    return drawLaserImageFromPolylines({points}, size, scale);
}

QImage zqPreviewHelper::drawLaserImageFromBezier(const zqBezierCurveObject& object, int size, float scale)
{
    return drawLaserImageFromPolylines(zqBezierCurveDrawer().getDrawingData(object, false), size, scale);
}

QImage zqPreviewHelper::drawLaserImageFromVerts(const zqVertexFrame& points, int size, float scale)
{
    std::vector<OLPoint> converted;
    converted.reserve(points.size());
    for (const zqVertex& point : points)
        converted.push_back({point.x(), point.y(), 0, zqColorUtil::colorRGBf(point.r(), point.g(), point.b())});
    return drawLaserImageFromPoints(converted, size, scale);
}
