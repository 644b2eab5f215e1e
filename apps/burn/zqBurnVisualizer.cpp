#include "zqBurnVisualizer.h"

#include "zqRendererOpenlase.h"
#include "zqVisionImageUtil.h"

#include <algorithm>
#include <cmath>
#include <numeric>

static constexpr unsigned BurnWhite = 0xFFFFFF;
static constexpr int JumpPoints = 25;
static constexpr float BurnFastestStep = 1.25e-4f; ///< distance per point at full speed
static constexpr float BurnSpeedDecades = 3; ///< the slowest speed is a thousandth of it
static constexpr int SketchPoints = 600; ///< leaves a frame of 900 room for the ways between
static constexpr int SketchFrame = 900;
/// The longer a preview is, the faster the beam draws it: it may be brighter then, and burns no more.
static constexpr float MarkerLength = 8;
static constexpr int MostGreen = 160;

/// A speed of 0 to 1 as distance per point.
static float stepOf(float speed)
{
    return BurnFastestStep * std::pow(10.0f, BurnSpeedDecades * (speed - 1));
}

/// Points for a unit of distance along which the speed changes evenly: the mean of 1 / step.
static double pointsPerUnit(float speed1, float speed2)
{
    const double change = std::log(10.0) * BurnSpeedDecades * double(speed2 - speed1);
    if (std::abs(change) < 1e-3)
        return 1 / double(stepOf((speed1 + speed2) / 2));
    return (1 / double(stepOf(speed1)) - 1 / double(stepOf(speed2))) / change;
}

static float lightOf(uint32_t color)
{
    return float(std::max({color >> 16 & 0xFF, color >> 8 & 0xFF, color & 0xFF})) / 255;
}

/// Drops corners, and exactness as far as it takes, until a frame can show the lines.
static zqBurnPath::Lines sketchOf(const zqBurnPath::Lines& lines)
{
    zqBurnPath::Lines sketch;
    size_t points = SketchPoints + 1;
    for (double tolerance = 0.001; points > SketchPoints && tolerance < 0.05; tolerance *= 2) {
        sketch.clear();
        points = 0;
        for (const std::vector<OLPoint>& line : lines) {
            std::vector<cv::Point2f> corners;
            corners.reserve(line.size());
            for (const OLPoint& point : line)
                corners.emplace_back(point.x, point.y);
            const auto kept = zqVisionImageUtil::con_simplify(corners, tolerance);
            std::vector<OLPoint>& rough = sketch.emplace_back();
            for (const cv::Point2f& corner : kept)
                rough.push_back({corner.x, corner.y, 0, 0});
            points += kept.size();
        }
    }
    return sketch;
}

void zqBurnVisualizer::setLines(const zqBurnPath::Lines& lines, bool hasTwoSpeeds)
{
    std::vector<Corner> corners;
    for (const std::vector<OLPoint>& line : lines) {
        for (const OLPoint& point : line) {
            const bool isStart = &point == line.data();
            const float length = isStart ? 0 : std::hypot(point.x - corners.back().x, point.y - corners.back().y);
            corners.push_back({point.x, point.y, lightOf(point.color), length, isStart});
        }
    }
    auto sketch = sketchOf(lines);
    const float length = std::accumulate(
        corners.begin(), corners.end(), 0.0f, [](float sum, const Corner& corner) { return sum + corner.length; });
    const float green = float(MarkerColor >> 8) * std::max(length / MarkerLength, 1.0f);
    changeContent([&] {
        m_corners.swap(corners);
        m_sketch.swap(sketch);
        m_sketchColor = unsigned(std::min(int(green), MostGreen)) << 8;
        m_hasTwoSpeeds = hasTwoSpeeds;
    });
}

void zqBurnVisualizer::rewind()
{
    m_next = 0;
    m_way = 0;
}

bool zqBurnVisualizer::burn(std::vector<OLPoint>& points)
{
    while (m_next < m_corners.size() && points.size() < FramePoints) {
        const Corner& to = m_corners[m_next];
        if (to.isStart) {
            jump(points);
            ++m_next;
            continue;
        }
        const Corner& from = m_corners[m_next - 1];
        const float part = partOfWay();
        points.push_back({from.x + (to.x - from.x) * part, from.y + (to.y - from.y) * part, 0, BurnWhite});
        advance();
    }
    return m_next < m_corners.size();
}

/// To the next line in the dark, at first from the middle, and a point's rest there.
void zqBurnVisualizer::jump(std::vector<OLPoint>& points) const
{
    const Corner& to = m_corners[m_next];
    const Corner from = m_next > 0 ? m_corners[m_next - 1] : Corner();
    for (int i = 0; i < JumpPoints; ++i) {
        const float part = float(i) / (JumpPoints - 1);
        points.push_back({from.x + (to.x - from.x) * part, from.y + (to.y - from.y) * part, 0, 0});
    }
    points.push_back({to.x, to.y, 0, 0});
}

/// One point's way along the line, around as many corners as it takes.
void zqBurnVisualizer::advance()
{
    const float part = partOfWay();
    m_way += stepOf(speedAt(m_corners[m_next - 1].light * (1 - part) + m_corners[m_next].light * part));
    while (m_next < m_corners.size() && !m_corners[m_next].isStart && m_way >= m_corners[m_next].length)
        m_way -= m_corners[m_next++].length;
    if (m_next == m_corners.size() || m_corners[m_next].isStart)
        m_way = 0;
}

float zqBurnVisualizer::partOfWay() const
{
    return float(m_way / m_corners[m_next].length);
}

float zqBurnVisualizer::speedAt(float light) const
{
    return m_hasTwoSpeeds ? fastSpeed() + (slowSpeed() - fastSpeed()) * light : firstSpeed();
}

/// That the beam needs until it arrives at a corner.
double zqBurnVisualizer::pointsUntil(size_t corner) const
{
    double points = 0;
    for (size_t i = 0; i < corner; ++i)
        points += pointsOnWay(i);
    return points;
}

double zqBurnVisualizer::pointsOnWay(size_t corner, float part) const
{
    const Corner& to = m_corners[corner];
    if (to.isStart)
        return JumpPoints + 1;
    if (!m_hasTwoSpeeds)
        return double(to.length * part / stepOf(firstSpeed()));
    const float from = m_corners[corner - 1].light;
    return double(to.length * part) * pointsPerUnit(speedAt(from), speedAt(from + (to.light - from) * part));
}

float zqBurnVisualizer::burntPart() const
{
    const double onWay = m_corners[m_next].isStart ? 0 : pointsOnWay(m_next, partOfWay());
    return float((pointsUntil(m_next) + onWay) / pointsUntil(m_corners.size()));
}

float zqBurnVisualizer::secondsToBurn() const
{
    return float(pointsUntil(m_corners.size()) / PointsPerSecond);
}

void zqBurnVisualizer::preview()
{
    m_renderer->setRenderParamsQuality();
    OLRenderParams params = m_renderer->renderParams();
    params.max_framelen = SketchFrame;
    m_renderer->setRenderParams(&params);
    for (const std::vector<OLPoint>& line : m_sketch) {
        m_renderer->begin(OL_LINESTRIP);
        for (const OLPoint& corner : line)
            m_renderer->vertex(corner.x, corner.y, m_sketchColor);
        m_renderer->end();
    }
}
