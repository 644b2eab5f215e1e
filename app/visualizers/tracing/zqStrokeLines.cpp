#include "zqStrokeLines.h"

#include "zqVisionImageUtil.h"

#include <opencv2/imgproc.hpp>

#include <algorithm>
#include <array>
#include <cmath>

// In pixels.
static constexpr int WidestStroke = 9;
static constexpr int WidestGap = 7; ///< a light stroke on a dark shape
static constexpr double ShortestBranch = 4;
static constexpr int Heading = 6; ///< of a line that comes to a crossing
static constexpr int Belonging = 6; ///< from the dot to its letter
static constexpr double LongestLetter = 160; ///< of its strokes together
static constexpr long Smoothing = 2;
static constexpr float EndReach = 1.42f; ///< to the corners of a stroke's end, against half its width
static constexpr double StrokeShare = 0.5; ///< of the contrast in its middle, at a stroke's edge
static constexpr double RoundShare = 0.55; ///< that a dot fills of its square, and of its length in width

using FineLine = std::vector<cv::Point2f>;
using Pixels = std::vector<cv::Point>;

/// The eight around a pixel, in their order.
static const std::array<cv::Point, 8> Around{{{0, -1}, {1, -1}, {1, 0}, {1, 1}, {0, 1}, {-1, 1}, {-1, 0}, {-1, -1}}};

static cv::Mat disc(int diameter)
{
    return cv::getStructuringElement(cv::MORPH_ELLIPSE, {diameter, diameter});
}

// Lines of one pixel

namespace {

/// Which of the pixels around one are on.
class Neighbours
{
public:
    Neighbours(const cv::Mat1b& shapes, const cv::Point& pixel)
    {
        for (size_t i = 0; i < 8; ++i)
            m_isOn[i] = shapes(pixel + Around[i]) != 0;
    }

    /// Whether the pixel lies at a side of its shape whose turn it is, and is no line by itself. By Guo and Hall.
    bool arePeeled(bool isSecondHalf) const
    {
        const size_t side = isSecondHalf ? 4 : 0;
        if (on(side + 6) && (on(side + 4) || on(side + 5) || !on(side + 7)))
            return false;
        const int pairs = std::min(countPairs(0), countPairs(7));
        return (pairs == 2 || pairs == 3) && hold();
    }
    /// Whether the pixel is the corner of a step that a line can take aslant.
    bool areStair() const { return hold() && ((on(0) || on(4)) && (on(2) || on(6))); }

private:
    bool on(size_t i) const { return m_isOn[i % 8]; }
    int countPairs(size_t first) const
    {
        int pairs = 0;
        for (size_t i = first; i < first + 8; i += 2)
            pairs += on(i) || on(i + 1);
        return pairs;
    }
    /// Whether they hold together without the pixel.
    bool hold() const
    {
        int parts = 0;
        for (size_t i = 0; i < 8; i += 2)
            parts += !on(i) && (on(i + 1) || on(i + 2));
        return parts == 1;
    }

    std::array<bool, 8> m_isOn{};
};

} // namespace

/// Peels shapes from all sides until lines of one pixel are left. Nothing may lie at the picture's border.
static void thin(cv::Mat1b& shapes)
{
    Pixels left;
    cv::findNonZero(shapes, left);
    for (size_t before = left.size() + 1; left.size() < before;) {
        before = left.size();
        for (const bool isSecondHalf : {false, true}) {
            const auto peeled = std::partition(left.begin(), left.end(),
                [&](const cv::Point& pixel) { return !Neighbours(shapes, pixel).arePeeled(isSecondHalf); });
            std::for_each(peeled, left.end(), [&](const cv::Point& pixel) { shapes(pixel) = 0; });
            left.erase(peeled, left.end());
        }
    }
    for (const cv::Point& pixel : left)
        if (Neighbours(shapes, pixel).areStair())
            shapes(pixel) = 0;
}

namespace {

/// Follows lines of one pixel. Where they cross it goes straight on.
class Follower
{
public:
    explicit Follower(const cv::Mat1b& lines)
        : m_lines(lines)
        , m_isFree(lines.clone())
    {
    }

    std::vector<Pixels> followAll()
    {
        Pixels pixels;
        cv::findNonZero(m_lines, pixels);
        std::vector<Pixels> lines;
        // Ends first, then what begins at another line, at last rings.
        for (const int mostWays : {1, 1, 8}) {
            for (const cv::Point& pixel : pixels)
                if (m_isFree(pixel) && waysFrom(pixel) <= mostWays)
                    lines.push_back(follow(pixel));
        }
        return lines;
    }

private:
    int waysFrom(const cv::Point& pixel) const
    {
        return int(std::count_if(
            Around.begin(), Around.end(), [&](const cv::Point& way) { return m_isFree(pixel + way) != 0; }));
    }

    Pixels follow(const cv::Point& start)
    {
        Pixels line{start};
        m_isFree(start) = 0;
        while (const cv::Point* step = nextStep(line)) {
            line.push_back(line.back() + *step);
            m_isFree(line.back()) = 0;
        }
        touch(line);
        std::reverse(line.begin(), line.end());
        touch(line);
        return line;
    }

    const cv::Point* nextStep(const Pixels& line) const
    {
        const cv::Point heading = line.back() - line[line.size() - std::min(line.size(), size_t(Heading))];
        const cv::Point* best = nullptr;
        double straightest = 0;
        for (const cv::Point& step : Around) {
            const double straight = step.dot(heading) / cv::norm(step);
            if (m_isFree(line.back() + step) && (!best || straight > straightest)) {
                best = &step;
                straightest = straight;
            }
        }
        return best;
    }

    /// Goes on to the line that it ends at, which may be its own beginning.
    void touch(Pixels& line) const
    {
        const auto recent = line.end() - std::min(long(line.size()), 3L);
        for (const cv::Point& step : Around) {
            const cv::Point other = line.back() + step;
            if (m_lines(other) && !m_isFree(other) && std::find(recent, line.end(), other) == line.end()) {
                line.push_back(other);
                return;
            }
        }
    }

    const cv::Mat1b& m_lines;
    cv::Mat1b m_isFree; ///< no line has come here yet
};

/// What is left of a picture, and the lines that were found in it.
struct Trace
{
    void takeStrokes(double contrast, int widest);
    void takeEdges(double contrast);

    cv::Mat1b rest;
    cv::Mat1b lines{rest.size(), uchar(0)};
    cv::Mat1b weight{rest.size(), uchar(0)}; ///< how much the strokes stand out
    std::vector<Pixels> rings{};

private:
    void takeDots(cv::Mat1b& ink, cv::Mat1b& taken, int largest);
};

} // namespace

static void clearBorder(cv::Mat1b& picture)
{
    cv::rectangle(picture, {{}, picture.size()}, 0);
}

/// They have no middle line.
void Trace::takeDots(cv::Mat1b& ink, cv::Mat1b& taken, int largest)
{
    std::vector<Pixels> outlines;
    cv::findContours(ink, outlines, cv::RETR_EXTERNAL, cv::CHAIN_APPROX_NONE);
    for (Pixels& outline : outlines) {
        const cv::Rect place = cv::boundingRect(outline);
        const int length = std::max(place.width, place.height);
        if (length < 2 || length > largest || std::min(place.width, place.height) < RoundShare * length
            || cv::countNonZero(ink(place)) < RoundShare * place.area())
            continue;
        cv::fillPoly(ink, outline, 0);
        cv::rectangle(taken, place + cv::Size(4, 4) - cv::Point(2, 2), 255, cv::FILLED);
        outline.push_back(outline.front());
        rings.push_back(std::move(outline));
    }
}

static float usualReach(const Pixels& line, const cv::Mat1f& reach)
{
    std::vector<float> reaches;
    for (const cv::Point& pixel : line)
        reaches.push_back(reach(pixel));
    const auto middle = reaches.begin() + long(reaches.size() / 2);
    std::nth_element(reaches.begin(), middle, reaches.end());
    return *middle;
}

/// Those that are darker than what lies around them. Each is a stroke from end to end, or all of it gets an outline.
void Trace::takeStrokes(double contrast, int widest)
{
    cv::Mat1b ground;
    cv::morphologyEx(rest, ground, cv::MORPH_CLOSE, disc(2 * widest + 1));
    const cv::Mat1b dark = ground - rest;
    cv::Mat darkest;
    cv::dilate(dark, darkest, disc(5));
    cv::Mat1b ink = (dark > contrast) & (dark >= darkest * StrokeShare);
    clearBorder(ink);
    cv::Mat1b taken(rest.size(), uchar(0));
    takeDots(ink, taken, widest);
    cv::Mat1f reach; // to the edge of the ink
    cv::distanceTransform(ink, reach, cv::DIST_L2, 3);
    cv::Mat1b middles = ink.clone();
    thin(middles);
    cv::Mat1b wide(rest.size(), uchar(0));
    for (const Pixels& line : Follower(middles).followAll()) {
        const bool isStroke = 2 * usualReach(line, reach) <= float(widest + 1);
        for (const cv::Point& pixel : line) {
            if (isStroke)
                lines(pixel) = 255;
            cv::circle(isStroke ? taken : wide, pixel, int(reach(pixel) * EndReach) + 2, 255, cv::FILLED);
        }
    }
    taken.setTo(0, wide);
    ground.copyTo(rest, taken);
    weight = cv::max(weight, dark);
}

void Trace::takeEdges(double contrast)
{
    cv::Mat1b edges;
    cv::Mat1s across;
    cv::Mat1s down;
    cv::Sobel(rest, across, CV_16S, 1, 0);
    cv::Sobel(rest, down, CV_16S, 0, 1);
    cv::Canny(across, down, edges, 2 * contrast, 4 * contrast);
    clearBorder(edges);
    lines |= edges;
    thin(lines);
    const cv::Mat1s steepness = cv::abs(across) + cv::abs(down);
    weight = cv::max(weight, cv::Mat1b(steepness / 8));
}

// Lines

/// Between pixels, where a stroke has its weight.
static FineLine placed(const Pixels& pixels, const cv::Mat1b& weights)
{
    FineLine line;
    for (const cv::Point& pixel : pixels) {
        cv::Point2f sum;
        float weight = 0;
        for (const cv::Point& way : Around) {
            const float part = weights(pixel + way);
            sum += cv::Point2f(way) * part;
            weight += part;
        }
        weight += weights(pixel);
        line.push_back(cv::Point2f(pixel) + (weight > 0 ? sum / weight : cv::Point2f()));
    }
    return line;
}

/// Each point goes to the middle of its neighbours: the steps of the pixels are no part of the line.
static FineLine smoothed(const FineLine& line)
{
    const long size = long(line.size());
    const bool isRing = size > 2 * Smoothing + 1 && line.front() == line.back();
    FineLine result;
    for (long i = 0; i < size; ++i) {
        const long reach = isRing ? Smoothing : std::min({Smoothing, i, size - 1 - i});
        cv::Point2f sum;
        for (long j = i - reach; j <= i + reach; ++j)
            sum += line[size_t(isRing ? (j + size - 1) % (size - 1) : j)];
        result.push_back(sum / float(2 * reach + 1));
    }
    return result;
}

/// What lies close together belongs together: the strokes of a letter and its dot stay or go as one.
static void removeShort(std::vector<Pixels>& lines, const cv::Size& picture, double shortest)
{
    cv::Mat1b ground(picture, uchar(0));
    for (const Pixels& line : lines)
        for (const cv::Point& pixel : line)
            ground(pixel) = 255;
    cv::dilate(ground, ground, disc(Belonging + 1));
    cv::Mat1i groups;
    std::vector<double> lengths(size_t(cv::connectedComponents(ground, groups)));
    const auto lengthOfGroup = [&](const Pixels& line) -> double& {
        return lengths[size_t(groups(line.front()))];
    };
    for (const Pixels& line : lines)
        lengthOfGroup(line) += double(line.size());
    const auto isShort = [&](const Pixels& line) {
        const double together = lengthOfGroup(line);
        const bool isLetter = together <= LongestLetter;
        return line.size() < 2
            || (isLetter ? together < shortest : double(line.size()) < std::max(shortest, ShortestBranch));
    };
    lines.erase(std::remove_if(lines.begin(), lines.end(), isShort), lines.end());
}

zqStrokeLines::Lines zqStrokeLines::of(const cv::Mat& picture, const Measure& measure)
{
    const bool isDarkGround = cv::mean(picture)[0] < 128;
    Trace trace{isDarkGround ? cv::Mat1b(255 - picture) : cv::Mat1b(picture.clone())};
    trace.takeStrokes(measure.contrast, WidestStroke);
    trace.rest = 255 - trace.rest;
    trace.takeStrokes(measure.contrast, WidestGap);
    trace.takeEdges(measure.contrast);

    std::vector<Pixels> lines = Follower(trace.lines).followAll();
    lines.insert(lines.end(), trace.rings.begin(), trace.rings.end());
    removeShort(lines, picture.size(), measure.shortest);
    Lines result;
    for (const Pixels& line : lines)
        result.push_back(zqVisionImageUtil::con_simplify(smoothed(placed(line, trace.weight)), measure.tolerance));
    return result;
}
