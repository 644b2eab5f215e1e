#include "zqVisionImageUtil.h"

#include "zqImageHelper.h"

#include <opencv2/imgproc.hpp>

#include <algorithm>
#include <numeric>

static constexpr int MiddleGrey = 128; ///< as bright as dark pictures become
static constexpr int ThinningLow = 16; ///< edges of thickened edges
static constexpr int ThinningHigh = 64;

// How the beam spends a frame.
static constexpr float PointsAcross = 60; ///< along a line as wide as the picture
static constexpr float PointsOfCorner = 0.5f;
static constexpr float PointsOfJump = 8;

zqVisionImageUtil::VisionCfg zqVisionImageUtil::cfg;

static cv::Mat gaussBlur(const cv::Mat& image, int sigma)
{
    cv::Mat result;
    cv::GaussianBlur(image, result, {}, sigma);
    return result;
}

static cv::Mat medianBlur(const cv::Mat& image, int pixels)
{
    cv::Mat result;
    cv::medianBlur(image, result, pixels);
    return result;
}

/// Adds so much of what the blurred picture lacks.
static cv::Mat sharpen(const cv::Mat& image, const cv::Mat& blurred, double strength)
{
    cv::Mat result;
    cv::addWeighted(image, 1 + strength, blurred, -strength, 0, result);
    return result;
}

cv::Mat zqVisionImageUtil::img_preprocess(int size, const cv::Mat& image)
{
    if (size == 0)
        return image;
    cv::Mat result = zqImageHelper::resizeFitInSquare(image, size);
    if (cfg.p_gauss > 0)
        result = gaussBlur(result, cfg.p_gauss);
    for (int pass = 0; pass < cfg.p_median_blur; ++pass)
        result = medianBlur(result, 3);
    if (cfg.p_box_blur > 0)
        cv::blur(result.clone(), result, {cfg.p_box_blur + 1, cfg.p_box_blur + 1});
    if (cfg.p_unsharp > 0)
        result = sharpen(result, gaussBlur(result, cfg.p_unsharp), 0.5);
    if (cfg.p_median_sharpen > 0)
        result = sharpen(result, medianBlur(result, 5), cfg.p_median_sharpen);
    return result;
}

cv::Mat zqVisionImageUtil::img_grayimage(int size, const cv::Mat& image)
{
    if (size == 0)
        return image;
    cv::Mat grey = image;
    if (image.channels() > 1)
        cv::cvtColor(image, grey, cv::COLOR_BGR2GRAY);
    grey = zqImageHelper::resizeFitInSquare(grey, size);
    if (cfg.g_equalize <= 0)
        return grey;

    const int brightness = int((MiddleGrey + cv::mean(grey)[0]) / 2);
    if (brightness > MiddleGrey)
        return grey;
    const float gain = float(MiddleGrey) / float(brightness);
    cv::Mat brightened(1, 256, CV_8U);
    for (int i = 0; i < 256; ++i)
        brightened.at<uchar>(i) = uchar(std::min(float(i) * gain, 255.0f));
    cv::LUT(grey, brightened, grey);
    return grey;
}

cv::Mat zqVisionImageUtil::img_processCannyGray(const cv::Mat& image, int low, int high)
{
    const bool isAperture = cfg.can_sobel >= 0 && cfg.can_sobel <= 2;
    cv::Mat edges;
    cv::Canny(image, edges, low, high, isAperture ? 2 * cfg.can_sobel + 3 : 3);
    return edges;
}

cv::Mat zqVisionImageUtil::img_processContourImage(int size, const cv::Mat& edges)
{
    if (size == 0)
        return edges;
    const auto brush = [](int radius) {
        return cv::getStructuringElement(cv::MORPH_ELLIPSE, {2 * radius + 1, 2 * radius + 1});
    };
    cv::Mat result = edges.clone();
    if (cfg.conimg_dilate > 0)
        cv::dilate(result, result, brush(cfg.conimg_dilate));
    if (cfg.conimg_erode > 0)
        cv::erode(result, result, brush(cfg.conimg_erode));
    result = zqImageHelper::resizeFitInSquare(result, size);
    const bool isThickened = cfg.conimg_dilate != 0 || cfg.conimg_erode != 0;
    return isThickened ? img_processCannyGray(result, ThinningLow, ThinningHigh) : result;
}

cv::Mat zqVisionImageUtil::img_letterboxToSize(const cv::Mat& image, int width, int height, const cv::Scalar& fill)
{
    // Whole sizes that rounding left just below themselves.
    const auto whole = [](double size) {
        return std::max(int(size + 1e-6), 1);
    };
    const double fittedHeight = double(image.rows) / image.cols * width;
    const double fittedWidth = double(image.cols) / image.rows * height;
    const bool isWide = height > fittedHeight;
    const cv::Size size = isWide ? cv::Size(width, whole(fittedHeight)) : cv::Size(whole(fittedWidth), height);
    const int barRows = isWide ? int((height - fittedHeight) * 0.5) : 0;
    const int barColumns = isWide ? 0 : int((width - fittedWidth) * 0.5);

    cv::Mat result;
    cv::resize(image, result, size);
    cv::copyMakeBorder(result, result, barRows, barRows, barColumns, barColumns, cv::BORDER_CONSTANT, fill);
    return result;
}

cv::Mat zqVisionImageUtil::img_letterboxExpandToSquare(const cv::Mat& image, const cv::Scalar& fill)
{
    const int side = std::max(image.rows, image.cols);
    return img_letterboxToSize(image, side, side, fill);
}

zqVisionImageUtil::Contours zqVisionImageUtil::con_findContours(const cv::Mat& edges)
{
    Contours contours;
    cv::findContours(edges, contours, cv::RETR_LIST, cv::CHAIN_APPROX_SIMPLE);
    return contours;
}

static float lengthOf(const zqVisionImageUtil::Contour& contour)
{
    return contour.size() < 2 ? 0 : float(cv::arcLength(contour, false));
}

/// Takes contours, the longest first, as long as the next one is wanted.
template <class IsWanted>
static zqVisionImageUtil::Contours takeLongest(const zqVisionImageUtil::Contours& contours, IsWanted isWanted)
{
    std::vector<std::pair<float, const zqVisionImageUtil::Contour*>> sorted;
    sorted.reserve(contours.size());
    for (const auto& contour : contours)
        sorted.emplace_back(lengthOf(contour), &contour);
    std::stable_sort(sorted.begin(), sorted.end(), [](const auto& a, const auto& b) { return a.first > b.first; });

    zqVisionImageUtil::Contours taken;
    for (const auto& [length, contour] : sorted) {
        if (!isWanted(length, contour->size()))
            break;
        taken.push_back(*contour);
    }
    return taken;
}

zqVisionImageUtil::Contours zqVisionImageUtil::con_discardByLen(const Contours& contours, float minLength)
{
    if (minLength == 0)
        return contours;
    return takeLongest(contours, [=](float length, size_t) { return length >= minLength; });
}

zqVisionImageUtil::Contours zqVisionImageUtil::con_polygonize(const Contours& contours, float strength, bool isClosed)
{
    Contours polygons;
    for (const Contour& contour : contours) {
        if (contour.size() < 2)
            continue;
        const double tolerance = double(strength) * 0.5;
        if (isClosed)
            cv::approxPolyDP(contour, polygons.emplace_back(), tolerance, true);
        else
            polygons.push_back(con_simplify(contour, tolerance));
    }
    return polygons;
}

template <class Point>
std::vector<Point> zqVisionImageUtil::con_simplify(const std::vector<Point>& line, double tolerance)
{
    std::vector<Point> simple;
    cv::approxPolyDP(line, simple, tolerance, false);
    // OpenCV takes a line that ends where it began for closed, and leaves its last side out.
    if (line.front() == line.back() && simple.front() != simple.back())
        simple.push_back(simple.front());
    return simple;
}
template std::vector<cv::Point> zqVisionImageUtil::con_simplify(const std::vector<cv::Point>&, double);
template std::vector<cv::Point2f> zqVisionImageUtil::con_simplify(const std::vector<cv::Point2f>&, double);

zqVisionImageUtil::Contours zqVisionImageUtil::con_clipToBeamTime(int size, const Contours& contours, float points)
{
    const float lengthOfPoint = float(size) / PointsAcross;
    return takeLongest(contours, [=](float length, size_t corners) mutable {
        const bool isTimeLeft = points > 0;
        points -= length / lengthOfPoint + PointsOfCorner * float(corners) + PointsOfJump;
        return isTimeLeft;
    });
}

int zqVisionImageUtil::con_countPoints(const Contours& contours)
{
    return std::accumulate(
        contours.begin(), contours.end(), 0, [](int sum, const Contour& contour) { return sum + int(contour.size()); });
}
