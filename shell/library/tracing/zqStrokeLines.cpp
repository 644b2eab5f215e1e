#include "zqStrokeLines.h"

#include "zqLineGaps.h"
#include "zqVisionImageUtil.h"

#include <opencv2/imgproc.hpp>

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>

// Contrasts, of 255.
static constexpr double PlainLine = 25;
static constexpr double FaintestLine = 12.5;
static constexpr double DeepestSlit = 128; ///< deeper ones part strokes anyway, see `StrokeShare`
static constexpr double GroundNoise = 9; ///< times its deviation: fainter lines drown in it

// In pixels.
static constexpr int WidestStroke = 9;
static constexpr int WidestGap = 7; ///< a light stroke on a dark shape
static constexpr double ShortestBranch = 4;
static constexpr int Heading = 6; ///< of a line that comes to a crossing
static constexpr int Belonging = 6; ///< from the dot to its letter
static constexpr double LongestLetter = 160; ///< of its strokes together
static constexpr int Crowd = 61; ///< within which lines take attention from each other
static constexpr long Smoothing = 2;
static constexpr long CornerSide = 6; ///< that has to be straight
static constexpr float LeastCorner = 1; ///< its crookedness, see `Smoother::fit`
static constexpr float SideShare = 0.3f; ///< of a corner's crookedness, that its sides may have
static constexpr float EndReach = 1.42f; ///< to the corners of a stroke's end, against half its width
static constexpr double PaleStroke = 0.75; ///< of the contrast of an edge: no stroke is left that has only edges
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
        for (int side = 0; side < 2 && !isRing(line); ++side) {
            std::reverse(line.begin(), line.end());
            while (const cv::Point* step = nextStep(line)) {
                line.push_back(line.back() + *step);
                m_isFree(line.back()) = 0;
            }
            touch(line);
        }
        return line;
    }

    static bool isRing(const Pixels& line) { return line.size() > 1 && line.front() == line.back(); }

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

/// The least that count.
struct Contrasts
{
    double edge;
    double stroke; ///< of its best part
    double fading; ///< of the rest
    double slit; ///< between strokes
};

/// What is left of a picture, and the lines that were found in it.
struct Trace
{
    void takeStrokes(const Contrasts& least, int widest);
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

/// The shapes that one of the parts lies in.
static cv::Mat1b touched(const cv::Mat1b& shapes, const cv::Mat1b& parts)
{
    cv::Mat1i numbers;
    std::vector<uchar> isTouched(size_t(cv::connectedComponents(shapes, numbers)));
    Pixels pixels;
    cv::findNonZero(shapes & parts, pixels);
    for (const cv::Point& pixel : pixels)
        isTouched[size_t(numbers(pixel))] = 255;
    cv::Mat1b result(shapes.size());
    std::transform(
        numbers.begin(), numbers.end(), result.begin(), [&](int number) { return isTouched[size_t(number)]; });
    return result;
}

/// How deep the light slits between dark strokes are. A thin bar that joins two of them is none.
static cv::Mat1b slits(const cv::Mat1b& dark)
{
    const auto look = [&](auto filter, const cv::Point& way) {
        cv::Mat1b places(5, 5, uchar(0));
        for (const int far : {1, 2})
            places(cv::Point(2, 2) + way * far) = 1;
        cv::Mat1b result;
        filter(dark, result, places, cv::Point(-1, -1), 1, cv::BORDER_REPLICATE, cv::Scalar());
        return result;
    };
    cv::Mat1b deepest(dark.size(), uchar(0));
    for (size_t i = 0; i < 4; ++i) {
        const cv::Point across = Around[i];
        const cv::Point along = Around[i + 2];
        const cv::Mat1b depth = cv::min(look(cv::dilate, across), look(cv::dilate, -across)) - dark;
        const cv::Mat1b bar = dark - cv::max(look(cv::erode, along), look(cv::erode, -along));
        deepest = cv::max(deepest, depth - bar);
    }
    return deepest;
}

/// Those that are darker than what lies around them. Each is a stroke from end to end, or all of it gets an outline.
void Trace::takeStrokes(const Contrasts& least, int widest)
{
    cv::Mat1b ground;
    cv::morphologyEx(rest, ground, cv::MORPH_CLOSE, disc(2 * widest + 1));
    const cv::Mat1b dark = ground - rest;
    cv::Mat darkest;
    cv::dilate(dark, darkest, disc(5));
    const cv::Mat isInk = (dark > least.fading) & (dark >= darkest * StrokeShare) & (slits(dark) < least.slit);
    cv::Mat1b ink = touched(isInk, dark > least.stroke);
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
    // Steepness counts alike in all directions: aslant, pale strokes would get two edges.
    cv::Canny(across, down, edges, 2 * contrast, 4 * contrast, true);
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

namespace {

/// Takes the steps of the pixels out of a line.
class Smoother
{
public:
    explicit Smoother(const FineLine& line)
        : m_line(line)
        , m_size(long(line.size()))
        , m_isRing(m_size > 2 * Smoothing + 1 && line.front() == line.back())
    {
    }

    /// The middle of the point's neighbours.
    cv::Point2f rounded(long i) const
    {
        const long reach = m_isRing ? Smoothing : std::min({Smoothing, i, m_size - 1 - i});
        cv::Point2f sum;
        for (long j = i - reach; j <= i + reach; ++j)
            sum += at(j);
        return sum / float(2 * reach + 1);
    }

    /// At a corner, the place on the straight side that the point belongs to; elsewhere as `rounded`.
    cv::Point2f sharpened(long i) const
    {
        cv::Point2f place = rounded(i);
        if (!hasSides(i))
            return place;
        const float corner = fit(i - CornerSide / 2, i).crookedness;
        if (corner < LeastCorner)
            return place;
        float straightest = corner * SideShare;
        for (const long first : {i - CornerSide, i}) {
            const Fit side = fit(first, i);
            if (side.crookedness < straightest) {
                straightest = side.crookedness;
                place = side.place;
            }
        }
        return place;
    }

private:
    struct Fit
    {
        cv::Point2f place;
        float crookedness; ///< squares of the pixels that the points are off, together
    };

    /// Of a straight line through the points from the first one on, and where point `i` comes to lie on it.
    Fit fit(long first, long i) const
    {
        cv::Point2f middle;
        for (long j = first; j <= first + CornerSide; ++j)
            middle += at(j) / float(CornerSide + 1);
        float across = 0, down = 0, both = 0;
        for (long j = first; j <= first + CornerSide; ++j) {
            const cv::Point2f off = at(j) - middle;
            across += off.x * off.x;
            down += off.y * off.y;
            both += off.x * off.y;
        }
        const float angle = std::atan2(2 * both, across - down) / 2;
        const cv::Point2f way(std::cos(angle), std::sin(angle));
        const float crookedness = across * way.y * way.y + down * way.x * way.x - 2 * both * way.x * way.y;
        return {middle + way * way.dot(at(i) - middle), crookedness};
    }

    bool hasSides(long i) const
    {
        return m_isRing ? m_size > 2 * CornerSide : i >= CornerSide && i + CornerSide < m_size;
    }
    const cv::Point2f& at(long i) const { return m_line[size_t(m_isRing ? (i + m_size - 1) % (m_size - 1) : i)]; }

    const FineLine& m_line;
    long m_size;
    bool m_isRing;
};

} // namespace

static FineLine smoothed(const FineLine& line, float sharpness)
{
    const Smoother smoother(line);
    FineLine result;
    for (long i = 0; i < long(line.size()); ++i) {
        const cv::Point2f rounded = smoother.rounded(i);
        result.push_back(rounded + (smoother.sharpened(i) - rounded) * sharpness);
    }
    return result;
}

namespace {

/// A line and what it counts for. The strokes of a letter and its dot are judged as one: they stay or go together.
struct RatedLine
{
    Pixels pixels;
    double length;
    double strength; ///< how much it stands out
};

} // namespace

/// How much lines stand out: by their contrast, and less where they crowd.
static cv::Mat1f strengthOf(const cv::Mat1b& lines, const cv::Mat1b& weights)
{
    cv::Mat1f crowd;
    cv::boxFilter(lines, crowd, CV_32F, {Crowd, Crowd}, {-1, -1}, false);
    return cv::Mat1f(weights) / cv::max(crowd / (255.0 * Crowd), 1.0);
}

/// What lies close together belongs together. Stumps at long lines are left out.
static std::vector<RatedLine> rated(const std::vector<Pixels>& lines, const cv::Mat1b& weights)
{
    cv::Mat1b ground(weights.size(), uchar(0));
    for (const Pixels& line : lines)
        for (const cv::Point& pixel : line)
            ground(pixel) = 255;
    const cv::Mat1f strengths = strengthOf(ground, weights);
    cv::dilate(ground, ground, disc(Belonging + 1));
    cv::Mat1i groups;
    struct Sum
    {
        double length = 0;
        double strength = 0;
    };
    std::vector<Sum> sums(size_t(cv::connectedComponents(ground, groups)));
    const auto sumOf = [&](const Pixels& line) {
        Sum sum{double(line.size())};
        for (const cv::Point& pixel : line)
            sum.strength += double(strengths(pixel));
        return sum;
    };
    for (const Pixels& line : lines) {
        const Sum sum = sumOf(line);
        Sum& group = sums[size_t(groups(line.front()))];
        group = {group.length + sum.length, group.strength + sum.strength};
    }
    std::vector<RatedLine> result;
    for (const Pixels& line : lines) {
        const Sum& group = sums[size_t(groups(line.front()))];
        const bool isLetter = group.length <= LongestLetter;
        const Sum sum = isLetter ? group : sumOf(line);
        if (line.size() >= 2 && (isLetter || sum.length >= ShortestBranch))
            result.push_back({line, sum.length, sum.strength / sum.length});
    }
    return result;
}

static void removeBelow(std::vector<RatedLine>& lines, double RatedLine::*rating, double least)
{
    const auto isBelow = [&](const RatedLine& line) {
        return line.*rating < least;
    };
    lines.erase(std::remove_if(lines.begin(), lines.end(), isBelow), lines.end());
}

/// Those that are rated highest, up to a share of what there is to burn.
static void keepBest(std::vector<RatedLine>& lines, double RatedLine::*rating, double share)
{
    std::vector<std::pair<double, size_t>> ratings;
    double left = 0;
    for (const RatedLine& line : lines) {
        ratings.emplace_back(line.*rating, line.pixels.size());
        left += share * double(line.pixels.size());
    }
    std::sort(ratings.rbegin(), ratings.rend());
    double least = 0;
    for (size_t i = 0; i < ratings.size() && left > 0; ++i) {
        least = ratings[i].first;
        left -= double(ratings[i].second);
    }
    removeBelow(lines, rating, least);
}

/// The contrast that a picture's ground has by itself: the noise of a camera, the grain of paper.
static double roughness(const cv::Mat1b& picture)
{
    const cv::Mat1f bends = (cv::Mat1f(3, 3) << 1, -2, 1, -2, 4, -2, 1, -2, 1);
    cv::Mat1f bent;
    cv::filter2D(picture, bent, CV_32F, bends);
    bent = cv::abs(bent);
    const auto middle = bent.begin() + long(bent.total() / 2);
    std::nth_element(bent.begin(), middle, bent.end());
    return double(*middle) / 4; // as the deviation of single pixels
}

/// The way down to faint lines ends where the ground's own grain begins.
static Contrasts leastContrasts(const cv::Mat1b& picture, const zqStrokeLines::Measure& measure)
{
    const double faintest = std::clamp(GroundNoise * roughness(picture), FaintestLine, PlainLine);
    const auto onTheWay = [&](double from) {
        return from * std::pow(faintest / from, measure.faintness);
    };
    const double edge = onTheWay(PlainLine);
    return {edge, PaleStroke * edge, PaleStroke * std::max(edge * measure.fading, faintest), onTheWay(DeepestSlit)};
}

zqStrokeLines::Lines zqStrokeLines::of(const cv::Mat& picture, const Measure& measure)
{
    const bool isDarkGround = cv::mean(picture)[0] < 128;
    Trace trace{isDarkGround ? cv::Mat1b(255 - picture) : cv::Mat1b(picture.clone())};
    const Contrasts least = leastContrasts(trace.rest, measure);
    trace.takeStrokes(least, WidestStroke);
    trace.rest = 255 - trace.rest;
    trace.takeStrokes(least, WidestGap);
    trace.takeEdges(least.edge);

    std::vector<Pixels> found = Follower(trace.lines).followAll();
    found.insert(found.end(), trace.rings.begin(), trace.rings.end());
    std::vector<RatedLine> lines = rated(zqLineGaps::close(found, measure.widestGap), trace.weight);
    removeBelow(lines, &RatedLine::length, measure.shortest);
    keepBest(lines, &RatedLine::strength, measure.strongest);
    keepBest(lines, &RatedLine::length, measure.longest);
    Lines result;
    for (const RatedLine& line : lines) {
        const FineLine fine = smoothed(placed(line.pixels, trace.weight), measure.sharpness);
        result.push_back(zqVisionImageUtil::con_simplify(fine, measure.tolerance));
    }
    return result;
}
