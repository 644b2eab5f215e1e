#include "zqVisionImageProcessor.h"

#include "zqClamp.h"
#include "zqCorners.h"
#include "zqEdgeLines.h"
#include "zqImageHelper.h"
#include "zqStrokeLines.h"

#include <opencv2/imgproc.hpp>

#include <QCoreApplication>
#include <QDataStream>
#include <QDebug>
#include <QFileInfo>
#include <QImageReader>

#include <algorithm>
#include <cmath>
#include <mutex>

using Util = zqVisionImageUtil;

static constexpr float LeastQuality = 0.01f;
static constexpr float LeastPolygon = 2; ///< finer lines would follow the steps of the pixels
static constexpr int FineNearness = 2; ///< pixels between lines
static constexpr int CoarseNearness = 4;
static constexpr float ThinnedDistance = 5; ///< pixels that points keep between each other
// Of a file.
static constexpr int MostMegapixels = 100; ///< its picture takes four times as much memory, in megabytes
static constexpr int MostMegapixelsInPassing = 250; ///< if it is made smaller while it is read

namespace {
struct Measure
{
    float amount; ///< multiplies the beam's time
    float detail; ///< divides the corners that go
};
} // namespace

/// The contours of edges of at least this contrast.
static Util::Contours contoursAt(int contrast, int refSize, const cv::Mat& grey)
{
    // The edge finder's values grow with the pixels that it looks at.
    const int gain = 6 * (Util::cfg.can_sobel + 1) * (Util::cfg.can_sobel + 1);
    const cv::Mat edges = Util::img_processCannyGray(grey, gain * contrast, 2 * gain * contrast);
    const Util::Contours contours = Util::con_findContours(Util::img_processContourImage(refSize, edges));
    return Util::con_discardByLen(contours, float(std::max(Util::cfg.cl_discardlen, 0)));
}

/// Lowers the contrast until there are points enough: by steps at first, then more and more carefully, for what is
/// faint may be noise.
static Util::Contours searchContours(int refSize, const cv::Mat& grey, float quality)
{
    const Util::VisionCfg& cfg = Util::cfg;
    const int step = std::max((cfg.auto_tmax - cfg.auto_tmin) / std::max(cfg.auto_steps, 1), 1);
    const float faintest = std::max(float(cfg.auto_tfaint) / std::sqrt(quality), 1.0f);
    Util::Contours contours;
    for (int contrast = cfg.auto_tmax; float(contrast) > faintest;) {
        contours = contoursAt(contrast, refSize, grey);
        // A contour passes each point of its edge twice.
        if (float(Util::con_countPoints(contours)) / 2 > float(cfg.auto_cutoffpoints) * quality)
            break;
        contrast = std::max(contrast - step, contrast * 2 / 3);
    }
    return contours;
}

/// Takes the steps of the pixels out of the lines.
static Util::Contours smooth(const Util::Contours& lines, int polygon, float detail)
{
    return Util::con_polygonize(lines, std::max(float(polygon) / detail, LeastPolygon), false);
}

/// Leaves out points that crowd, and what lies outside the picture.
static Util::Contours thin(const Util::Contours& contours, const cv::Rect& picture)
{
    Util::Contours result;
    for (const Util::Contour& contour : contours) {
        Util::Contour thinned;
        for (size_t i = 0; i < contour.size(); ++i) {
            if (!picture.contains(contour[i]))
                continue;
            const bool isKept = i <= 1 || i + 2 >= contour.size() || i % 3 == 1 || thinned.size() < 2
                || float(cv::norm(contour[i] - thinned.back())) > ThinnedDistance;
            if (isKept)
                thinned.push_back(contour[i]);
        }
        if (thinned.size() >= 2)
            result.push_back(std::move(thinned));
    }
    return result;
}

/// What the beam has time for. Letters and drawings keep both sides of their strokes if all of it fits.
static Util::Contours linesOf(
    int refSize, const cv::Size& picture, const Util::Contours& contours, const Measure& measure)
{
    const auto trace = [&](int nearness) {
        Util::Contours lines;
        for (const Util::Contour& outline : zqEdgeLines::fromContours(picture, contours, nearness)) {
            Util::Contours rough = smooth({outline}, Util::cfg.cl_raw_polygon, measure.detail);
            rough = thin(rough, {{}, picture});
            for (const Util::Contour& polygon : smooth(rough, Util::cfg.cl_polygon, measure.detail))
                lines.push_back(zqCorners::sharpen(polygon, outline));
        }
        return lines;
    };
    const float points = float(Util::cfg.cl_maxpoints) * measure.amount;
    const Util::Contours fine = trace(FineNearness);
    Util::Contours shown = Util::con_clipToBeamTime(refSize, fine, points);
    return shown.size() == fine.size() ? shown : Util::con_clipToBeamTime(refSize, trace(CoarseNearness), points);
}

/// The picture is centred in the square that the laser shows.
template <class Point>
static zqVisionImageProcessor::Curves toLaserCoords(
    int refSize, const std::vector<std::vector<Point>>& contours, const cv::Size& picture)
{
    const int side = std::max(picture.width, picture.height);
    const float left = float(side - picture.width) * 0.5f;
    const float top = float(side - picture.height) * 0.5f;
    const float pixel = 2.0f / float(refSize);
    zqVisionImageProcessor::Curves curves;
    curves.reserve(contours.size());
    for (const std::vector<Point>& contour : contours) {
        curves.emplace_back();
        curves.back().reserve(contour.size());
        for (const Point& point : contour)
            curves.back().emplace_back((float(point.x) + left) * pixel - 1, 1 - (float(point.y) + top) * pixel);
    }
    return curves;
}

/// Compressed pictures have faint specks around their shapes, which grow into lines where a small one is enlarged. They
/// are taken out of the large one: in the small one, edges would become stairs.
static cv::Mat withoutCrumbs(int refSize, const cv::Mat& image)
{
    constexpr int Reach = 11; // pixels
    constexpr double Faint = 40; // of 255
    if (std::max(image.cols, image.rows) * 2 > refSize)
        return image;
    cv::Mat clean;
    cv::bilateralFilter(zqImageHelper::resizeFitInSquare(image, refSize), clean, Reach, Faint, Reach);
    return clean;
}

/// `find` makes lines of a picture that is ready for it.
template <class FindCurves>
static zqVisionImageProcessor::Curves trace(int refSize, const cv::Mat& image, FindCurves find)
{
    if (image.empty() || refSize < 1)
        return {};
    // OpenCV would wake a thread on each core for pictures that one has traced by then.
    static std::once_flag isSingleThreaded;
    std::call_once(isSingleThreaded, [] { cv::setNumThreads(0); });
    try {
        return find(withoutCrumbs(refSize, image));
    } catch (const cv::Exception& error) {
        qWarning() << "Can't trace the picture:" << error.what();
        return {};
    }
}

QImage zqVisionImageProcessor::onContrast(const QImage& picture)
{
    if (!picture.hasAlphaChannel())
        return picture;
    const QImage source = picture.convertToFormat(QImage::Format_ARGB32_Premultiplied);
    qint64 light = 0;
    qint64 cover = 0;
    for (int y = 0; y < source.height(); ++y) {
        const auto* line = reinterpret_cast<const QRgb*>(source.constScanLine(y));
        for (int x = 0; x < source.width(); ++x) {
            light += qGray(line[x]);
            cover += qAlpha(line[x]);
        }
    }
    return zqImageHelper::onGround(source, light > cover / 2 ? Qt::black : Qt::white);
}

zqVisionImageProcessor::Curves zqVisionImageProcessor::processImage(int refSize, const cv::Mat& image, int quality)
{
    const float factor = std::max(float(quality) / 100, LeastQuality);
    // Three times the quality still has to fit a frame that doesn't flicker.
    const Measure measure{std::sqrt(factor), factor};
    return trace(refSize, image, [=](const cv::Mat& picture) {
        const cv::Mat grey = Util::img_grayimage(refSize, Util::img_preprocess(refSize, picture));
        const Util::Contours contours = searchContours(refSize, grey, factor);
        return toLaserCoords(refSize, linesOf(refSize, grey.size(), contours, measure), grey.size());
    });
}

/// In their middle the settings show all that is meant to be seen. Below it they leave out a share of the picture's own
/// lines, whatever its contrast and size; above it they add what is faint, crowded, fading, torn, tiny or sharp.
static zqStrokeLines::Measure burnMeasure(float sens, float maxlen, float detail)
{
    const auto way = [](float value, float middle, float end) {
        return double(clamp01((value - middle) / (end - middle)));
    };
    const double coarse = way(detail, 1.66f, 0.33f);
    const double fine = way(detail, 1.66f, 2.99f);
    zqStrokeLines::Measure measure{};
    measure.faintness = way(sens, 0.5f, 0.9f);
    measure.strongest = 1 - 0.7 * way(sens, 0.5f, 0.1f);
    measure.fading = 1 - 0.6 * way(maxlen, 2.5f, 4);
    measure.widestGap = 30 * way(maxlen, 2.5f, 4);
    measure.shortest = 5.5 * std::pow(0.36, way(maxlen, 2.5f, 4));
    measure.longest = 1 - 0.7 * way(maxlen, 2.5f, 1);
    measure.tolerance = 0.2 * std::pow(0.3, fine) + 5.3 * std::pow(coarse, 1.5);
    measure.sharpness = float(fine);
    return measure;
}

zqVisionImageProcessor::Curves zqVisionImageProcessor::processImageCustom(
    int refSize, const QImage& image, float sens, float maxlen, float detail)
{
    const zqStrokeLines::Measure measure = burnMeasure(sens, maxlen, detail);
    return trace(refSize, zqImageHelper::matFromQImage(onContrast(image)), [=](const cv::Mat& picture) {
        const double scale = double(refSize) / std::max(picture.cols, picture.rows);
        cv::Mat grey;
        cv::cvtColor(picture, grey, cv::COLOR_BGR2GRAY);
        cv::resize(grey, grey, {}, scale, scale, scale < 1 ? cv::INTER_AREA : cv::INTER_CUBIC);
        return toLaserCoords(refSize, zqStrokeLines::of(grey, measure), grey.size());
    });
}

zqVisionImageProcessor::Curves zqVisionImageProcessor::processImageFile(int refSize, const QString& path, int quality)
{
    return processImage(refSize, readImageFile(refSize, path), quality);
}

cv::Mat zqVisionImageProcessor::readImageFile(int refSize, const QString& path)
{
    return zqImageHelper::matFromQImage(onContrast(readPicture(refSize, path)));
}

/// A JPEG file whose picture comes from top to bottom. A progressive one comes as a whole, again and again, and so does
/// one whose colours follow each other.
static bool comesInOneScan(QFile& file)
{
    constexpr quint16 FirstFrame = 0xFFC0, SecondFrame = 0xFFC1, Scan = 0xFFDA; // marks of a file's parts
    constexpr int ColoursOfFrame = 5; // place in a frame's head
    constexpr int MostParts = 1000; // before the picture; a damaged file has no end of them
    QDataStream stream(&file);
    quint16 part = 0;
    quint16 size = 0;
    quint8 colours = 0;
    bool isThere = file.seek(sizeof part);
    for (int i = 0; isThere && i < MostParts; ++i) {
        stream >> part >> size;
        const qint64 next = file.pos() + size - qint64(sizeof size);
        quint8 scanned = 0;
        if (part == Scan) {
            stream >> scanned;
            return scanned == colours;
        }
        if ((part == FirstFrame || part == SecondFrame) && file.seek(file.pos() + ColoursOfFrame))
            stream >> colours;
        isThere = stream.status() == QDataStream::Ok && file.seek(next);
    }
    return false;
}

/// Plain JPEG and PNG files never lie in memory as a whole: PNG files of 8 bits a colour, neither grey nor of few
/// colours, that come line by line.
static bool isReadInPassing(const QString& path)
{
    constexpr int Depth = 24, Colours = 25, Interlace = 28, End = 29; // places in a PNG file's beginning
    QFile file(path);
    const QByteArray start = file.open(QIODevice::ReadOnly) ? file.read(End) : QByteArray();
    if (!start.startsWith("\x89PNG") || start.size() < End)
        return start.startsWith("\xFF\xD8") && comesInOneScan(file);
    return start[Depth] == 8 && (start[Colours] == 2 || start[Colours] == 6) && start[Interlace] == 0;
}

QString zqVisionImageProcessor::whyRefused(const QString& path)
{
    // Under a picture's name, too: what reads them opens any file that they name, themselves included, or runs them as
    // programs.
    static const QList<QByteArray> drawings{"svg", "svgz", "eps", "epsf", "epsi", "pdf"};
    QImageReader reader(path);
    if (drawings.contains(reader.format()))
        return QCoreApplication::translate("zqVisionImageProcessor", "There is no picture in file %1.")
            .arg(QFileInfo(path).fileName());
    const QSize size = reader.size();
    const int most = isReadInPassing(path) ? MostMegapixelsInPassing : MostMegapixels;
    const double megapixels = double(size.width()) * size.height() / 1e6;
    if (megapixels <= most)
        return {};
    return QCoreApplication::translate(
        "zqVisionImageProcessor", "%1 is too large: it has %2 million pixels, and up to %3 million can be read.")
        .arg(QFileInfo(path).fileName())
        .arg(std::ceil(megapixels), 0, 'f', 0)
        .arg(most);
}

QImage zqVisionImageProcessor::readPicture(int refSize, const QString& path)
{
    const QString refusal = whyRefused(path);
    if (!refusal.isEmpty()) {
        qWarning().noquote() << refusal;
        return {};
    }
    QImageReader reader(path);
    const QSize size = reader.size();
    if (std::max(size.width(), size.height()) > refSize)
        reader.setScaledSize(size.scaled(refSize, refSize, Qt::KeepAspectRatio).expandedTo({1, 1}));
    reader.setAutoTransform(true); // photos that lie on their side
    const QImage picture = reader.read();
    // A GIF tells the size of its first picture, and comes in that of its screen.
    return std::max(picture.width(), picture.height()) > refSize
        ? picture.scaled(refSize, refSize, Qt::KeepAspectRatio, Qt::SmoothTransformation)
        : picture;
}
