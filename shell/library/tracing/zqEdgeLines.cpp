#include "zqEdgeLines.h"

#include <algorithm>

// All in pixels.
static constexpr int Lag = 2; ///< beyond the nearness: the newest part of a line, which isn't in its own way yet
static constexpr int LongestGap = 6; ///< where a line crosses others
static constexpr int LongestJoint = 2; ///< times the nearness
static constexpr long Calming = 4;
static constexpr size_t ShortestRing = 24;
static constexpr double RingGap = 0.1; ///< of its length
static constexpr size_t MostLines = 200; ///< joining compares each with each

using Line = zqVisionImageUtil::Contour;
using Lines = zqVisionImageUtil::Contours;

/// Every pixel of a closed contour, of whose straight stretches only the ends are known.
static Line pixelsOf(const Line& contour)
{
    Line pixels;
    for (size_t i = 0; i < contour.size(); ++i) {
        const cv::Point way = contour[(i + 1) % contour.size()] - contour[i];
        const int steps = std::max(std::abs(way.x), std::abs(way.y));
        for (int step = 0; step < steps; ++step)
            pixels.push_back(contour[i] + way * step / steps);
    }
    return pixels;
}

namespace {

/// The pixels that lines have taken.
class Ground
{
public:
    Ground(const cv::Size& picture, int nearness)
        : m_nearness(nearness)
        , m_isTaken(picture.height + 2 * nearness, picture.width + 2 * nearness, uchar(0))
    {
    }
    bool isTaken(const cv::Point& pixel) const { return m_isTaken(pixel + cv::Point(m_nearness, m_nearness)) != 0; }
    void take(const cv::Point& pixel) { m_isTaken({pixel, cv::Size(2 * m_nearness + 1, 2 * m_nearness + 1)}) = 1; }
    int nearness() const { return m_nearness; }

private:
    int m_nearness;
    cv::Mat1b m_isTaken;
};

} // namespace

/// Adds the stretches of a contour that no line has taken.
static void follow(const Line& contour, Ground& ground, Lines& lines)
{
    const Line pixels = pixelsOf(contour);
    const int lag = Lag + ground.nearness();
    auto start = pixels.begin();
    auto end = start; // behind the last free pixel
    const auto finish = [&] {
        if (end - start > 1)
            lines.emplace_back(start, end);
    };
    for (auto pixel = pixels.begin(); pixel != pixels.end(); ++pixel) {
        if (!ground.isTaken(*pixel)) {
            if (pixel - end > LongestGap) {
                finish();
                start = pixel;
            }
            end = pixel + 1;
        }
        if (pixel - pixels.begin() >= lag)
            ground.take(*(pixel - lag));
    }
    finish();
    std::for_each(pixels.end() - std::min<long>(lag, long(pixels.size())), pixels.end(),
        [&](const cv::Point& pixel) { ground.take(pixel); });
}

/// Appends the other line if any two ends nearly touch.
static bool join(Line& line, Line& other, double longestJoint)
{
    const auto isNear = [=](const cv::Point& a, const cv::Point& b) {
        return cv::norm(a - b) <= longestJoint;
    };
    if (isNear(line.front(), other.front()) || isNear(line.front(), other.back()))
        std::reverse(line.begin(), line.end());
    if (isNear(line.back(), other.back()))
        std::reverse(other.begin(), other.end());
    if (!isNear(line.back(), other.front()))
        return false;
    line.insert(line.end(), other.begin(), other.end());
    return true;
}

static Lines joined(Lines lines, double longestJoint)
{
    Lines result;
    while (!lines.empty()) {
        Line line = std::move(lines.front());
        lines.erase(lines.begin());
        for (auto other = lines.begin(); other != lines.end();) {
            if (join(line, *other, longestJoint)) {
                lines.erase(other);
                other = lines.begin();
            } else {
                ++other;
            }
        }
        const double gap = cv::norm(line.front() - line.back());
        if (line.size() >= ShortestRing && gap <= RingGap * double(line.size()))
            line.push_back(line.front());
        result.push_back(std::move(line));
    }
    return result;
}

/// Each pixel goes to the middle of its neighbours, which takes the jitter of the edges out. Ends stay in their place.
static Line calmed(const Line& line)
{
    const long size = long(line.size());
    const bool isRing = line.front() == line.back();
    Line result;
    result.reserve(line.size());
    for (long i = 0; i < size; ++i) {
        const long reach = isRing ? std::min(Calming, (size - 1) / 2) : std::min({Calming, i, size - 1 - i});
        cv::Point sum;
        for (long j = i - reach; j <= i + reach; ++j)
            sum += line[size_t(isRing ? (j + size - 1) % (size - 1) : j)];
        const double count = double(2 * reach + 1);
        result.emplace_back(cvRound(sum.x / count), cvRound(sum.y / count));
    }
    return result;
}

static void sortByLength(Lines& lines)
{
    std::stable_sort(lines.begin(), lines.end(), [](const Line& a, const Line& b) { return a.size() > b.size(); });
}

Lines zqEdgeLines::fromContours(const cv::Size& picture, const Lines& contours, int nearness)
{
    Ground ground(picture, nearness);
    Lines lines;
    for (const Line& contour : contours)
        follow(contour, ground, lines);
    sortByLength(lines);
    lines.resize(std::min(lines.size(), MostLines));
    lines = joined(std::move(lines), LongestJoint * nearness);
    std::transform(lines.begin(), lines.end(), lines.begin(), calmed);
    sortByLength(lines);
    return lines;
}
