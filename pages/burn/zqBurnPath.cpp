#include "zqBurnPath.h"

#include "zqFramekitHelper.h"
#include "zqMaths.h"
#include "zqMediaFile.h"
#include "zqSvgReader.h"
#include "zqVisionImageProcessor.h"

#include <QCoreApplication>

#include <algorithm>
#include <cmath>

namespace {

using Lines = zqBurnPath::Lines;

constexpr uint32_t PathWhite = 0xFFFFFF;
constexpr float DrawingSize = 1.5f;
constexpr float PointsPerUnit = 35; ///< of a curve
constexpr int TracedSize = 480; ///< pixels

float limited(float v)
{
    return std::isfinite(v) ? std::clamp(v, -1.0f, 1.0f) : 0;
}

/// Collects lines from a row of points, some of them dark.
class Pen
{
public:
    void moveTo() { m_isDown = false; }
    void drawTo(float x, float y, uint32_t color)
    {
        if (!m_isDown)
            m_lines.emplace_back();
        m_isDown = true;
        std::vector<OLPoint>& line = m_lines.back();
        const OLPoint point{limited(x), limited(y), 0, color};
        // Where the beam dwells it would burn a hole.
        if (line.empty() || line.back().x != point.x || line.back().y != point.y)
            line.push_back(point);
    }

    Lines take()
    {
        const auto isDot = [](const std::vector<OLPoint>& line) {
            return line.size() < 2;
        };
        m_lines.erase(std::remove_if(m_lines.begin(), m_lines.end(), isDot), m_lines.end());
        return std::move(m_lines);
    }

private:
    Lines m_lines;
    bool m_isDown = false;
};

template <typename Polylines> Lines whiteLines(const Polylines& polylines)
{
    Pen pen;
    for (const auto& polyline : polylines) {
        pen.moveTo();
        for (const auto& point : polyline)
            pen.drawTo(point.x, point.y, PathWhite);
    }
    return pen.take();
}

} // namespace

static QString tr(const char* text)
{
    return QCoreApplication::translate("zqBurnPath", text);
}

zqBurnPath::File zqBurnPath::ofFile(const QString& path)
{
    return zqMediaFile::kindOf(path) == zqMediaFile::Ilda ? ofIldaFile(path)
                                                          : File{ofSvgFile(path), tr("Can't load SVG file")};
}

Lines zqBurnPath::ofFrame(const zqVertexFrame& frame)
{
    Pen pen;
    for (const zqVertex& point : frame)
        point.isBlank() ? pen.moveTo() : pen.drawTo(point.x(), point.y(), PathWhite);
    return pen.take();
}

zqBurnPath::File zqBurnPath::ofIldaFile(const QString& path)
{
    const auto frames = zqFramekitHelper::convertFramekitToOpenlase(zqFramekitHelper::readIldaFile(path));
    const auto isShorter = [](const auto& a, const auto& b) {
        return a.size() < b.size();
    };
    const auto fullest = std::max_element(frames.begin(), frames.end(), isShorter);
    if (fullest == frames.end())
        return {{}, tr("Can't read ILD file")};

    Pen pen;
    const OLPoint* before = nullptr;
    for (const OLPoint& point : *fullest) {
        const uint32_t color = point.color & PathWhite; // above it lies a mark of lit points
        if (color == 0) {
            pen.moveTo();
        } else {
            // A point's light is that of the way to it.
            if (before && (before->color & PathWhite) == 0)
                pen.drawTo(before->x, before->y, color);
            pen.drawTo(point.x, point.y, color);
        }
        before = &point;
    }
    return {pen.take(), tr("Can't convert ILD to burn image")};
}

Lines zqBurnPath::ofSvgFile(const QString& path)
{
    zqBezierCurveObject drawing = zqSvgReader::loadSvg(path, zqSvgReader::FitPage, 0.01f);
    const zqRect bounds = zqSvgReader::svgDimByInterpolation(drawing.data(), 100);
    const float size = std::max(bounds.width(), bounds.height());
    if (size <= 0)
        return {};
    drawing.translate(-bounds.center());
    std::vector<zqBezierPath> paths = drawing.data();
    zqMaths::scaleSvgBezierCurves(paths, DrawingSize / size);
    return whiteLines(zqMaths::svgBezierToPointLists(paths, PointsPerUnit));
}

Lines zqBurnPath::ofPicture(const QImage& picture, float sens, float maxlen, float detail)
{
    return whiteLines(zqVisionImageProcessor::processImageCustom(TracedSize, picture, sens, maxlen, detail));
}

Lines zqBurnPath::ofTestPattern()
{
    constexpr int Bars = 5;
    constexpr float Width = 0.34f;
    constexpr float Gap = 0.05f;
    Pen pen;
    for (int bar = 0; bar < Bars; ++bar) {
        const auto level = uint32_t((1 - 0.25f * float(bar)) * 255);
        const uint32_t color = std::max(level, 1u) * 0x010101;
        const float left = float(bar) * Width + float(bar + 1) * Gap - 1;
        const float right = left + Width;
        pen.moveTo();
        pen.drawTo(left, -Width / 2, color);
        pen.drawTo(right, -Width / 2, color);
        pen.drawTo(right, Width / 2, color);
        pen.drawTo(left, Width / 2, color);
        pen.drawTo(left, -Width / 2, color);
    }
    return pen.take();
}
