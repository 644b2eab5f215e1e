#include "zqBurnVisualizer.h"

#include "zqRendererOpenlase.h"
#include "zqVisionImageUtil.h"

#include <algorithm>
#include <cmath>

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
    float length = 0;
    float litLength = 0;
    for (const std::vector<OLPoint>& line : lines) {
        for (const OLPoint& point : line) {
            const bool isStart = &point == line.data();
            const float way = corners.empty() ? 0 : std::hypot(point.x - corners.back().x, point.y - corners.back().y);
            corners.push_back({point.x, point.y, lightOf(point.color), way, isStart});
            length += way;
            litLength += isStart ? 0 : way;
        }
    }
    auto sketch = sketchOf(lines);
    const float green = float(MarkerColor >> 8) * std::max(litLength / MarkerLength, 1.0f);
    changeContent([&] {
        m_corners.swap(corners);
        m_length = length;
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

float zqBurnVisualizer::burntPart() const
{
    double done = m_way;
    for (size_t i = 0; i < m_next; ++i)
        done += double(m_corners[i].length);
    return float(done / double(m_length));
}

/// As if the dark ways were burned, too, and all shades were equally long.
float zqBurnVisualizer::secondsToBurn() const
{
    double pointsPerUnit = 0;
    for (const float light : {0.0f, 0.25f, 0.5f, 0.75f, 1.0f})
        pointsPerUnit += 0.2 / double(stepOf(speedAt(light)));
    return float(double(m_length) * pointsPerUnit / PointsPerSecond);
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
