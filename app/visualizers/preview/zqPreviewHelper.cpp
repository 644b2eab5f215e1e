#include "zqPreviewHelper.h"

#include "zqBezierCurveDrawer.h"
#include "zqColorUtil.h"

#include <QPainter>

#include <algorithm>
#include <cmath>

static constexpr float LineWidth = 4.0f / 180; ///< of the picture
/// Longer drawings get thinner lines, or a filigree would be a white spot. In sides of half a picture.
static constexpr float UsualLength = 16;
static constexpr float ThinnestLine = 0.3f; ///< times the usual width
static constexpr float CoreWidth = 0.35f; ///< of the line
static constexpr float CoreWhite = 0.55f;
/// Where the beam stands for so many lit points it makes a spot, some times as wide as a line.
static constexpr int SpotPoints = 3;
static constexpr float SpotWidth = 2;
/// The glow is the picture itself made small and large again: how small, in pixels, and how bright.
static constexpr struct
{
    int size;
    float light;
} Glows[] = {{30, 0.9f}, {15, 0.45f}};

static void drawLines(
    QPainter& painter, const std::vector<OLPoint>& points, float size, float scale, float width, float white)
{
    const auto toPixel = [=](const OLPoint& point) {
        return QPointF((point.x * scale * 0.5f + 0.5f) * size, (0.5f - point.y * scale * 0.5f) * size);
    };
    int still = 0; // lit points at one place
    for (size_t i = 1; i < points.size(); ++i) {
        const OLPoint& from = points[i - 1];
        const OLPoint& to = points[i];
        const unsigned color = to.color & 0xFFFFFF;
        still = color != 0 && from.x == to.x && from.y == to.y ? still + 1 : 0;
        if (color == 0 || (still > 0 && still != SpotPoints))
            continue;
        const auto shown = QRgb(zqColorUtil::lerpInt(int(color), 0xFFFFFF, white));
        const float shownWidth = still > 0 ? width * SpotWidth : width;
        painter.setPen(QPen(QColor(shown), double(shownWidth), Qt::SolidLine, Qt::RoundCap));
        if (still > 0)
            painter.drawPoint(toPixel(to));
        else
            painter.drawLine(toPixel(from), toPixel(to));
    }
}

static void addGlow(QImage& picture, float strength)
{
    const QImage lines = picture;
    QPainter painter(&picture);
    painter.setCompositionMode(QPainter::CompositionMode_Plus);
    painter.setRenderHint(QPainter::SmoothPixmapTransform);
    for (const auto& glow : Glows) {
        const QImage small = lines.scaled(glow.size, glow.size, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
        painter.setOpacity(double(glow.light * strength));
        painter.drawImage(
            picture.rect(), small.scaled(3 * small.size(), Qt::IgnoreAspectRatio, Qt::SmoothTransformation));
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
    QImage picture(size, size, QImage::Format_ARGB32_Premultiplied);
    picture.fill(Qt::transparent);
    const float thinning = std::clamp(UsualLength / std::max(litLength(polylines), 1.0f), ThinnestLine, 1.0f);
    const float width = LineWidth * thinning * float(size);
    const auto drawAll = [&](float lineWidth, float white) {
        QPainter painter(&picture);
        painter.setRenderHint(QPainter::Antialiasing);
        for (const auto& points : polylines)
            drawLines(painter, points, float(size), scale, lineWidth, white);
    };
    drawAll(width, 0);
    addGlow(picture, thinning);
    drawAll(width * CoreWidth, CoreWhite);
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
