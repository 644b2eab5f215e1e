#include "zqSvgCover.h"

#include <QPainter>
#include <QPainterPath>

#include <algorithm>
#include <cmath>

static constexpr int Pixels = 512; ///< along the square's side
static constexpr double PageInPicture = 1 / 1.05; ///< the laser shows a little more than the page
static constexpr int OnTop = INT_MAX; ///< the level of lines behind the last shape that covers
static constexpr int EdgePixels = 2; ///< so far beside a line shapes are looked for
static constexpr float ShortestLine = 0.015f; ///< of the square's side
/// Each gap costs the beam a jump. The first of these that makes the drawing no dearer is taken.
static constexpr float ShortestGaps[] = {0.02f, 0.05f, 0.1f, 0.2f, 0.4f, 10};

zqSvgCover::zqSvgCover(const QRectF& page)
    : m_side(float(std::max(page.width(), page.height()) / PageInPicture))
    , m_corner(float(page.center().x()) - m_side / 2, float(-page.center().y()) + m_side / 2)
    , m_top(Pixels, Pixels, QImage::Format_RGB32)
{
    m_top.fill(0);
}

void zqSvgCover::add(const QPainterPath& area, size_t first, size_t end)
{
    const int below = m_levels.empty() ? 0 : m_levels.back();
    const int level = below + 2 - below % 2;
    m_levels.resize(first, level - 1);
    m_levels.resize(end, level);

    QPainter painter(&m_top);
    const double scale = Pixels / double(m_side);
    painter.scale(scale, scale);
    painter.translate(-double(m_corner.x), double(m_corner.y));
    painter.fillPath(area, QColor(QRgb(level)));
}

void zqSvgCover::forgetPath(size_t path)
{
    if (path < m_levels.size())
        m_levels.erase(m_levels.begin() + long(path));
}

/// On an edge that two shapes share, only the upper one's line is seen.
bool zqSvgCover::isSeen(const zqVec2& point, int level) const
{
    const float x = (point.x - m_corner.x) * Pixels / m_side;
    const float y = (m_corner.y - point.y) * Pixels / m_side;
    const bool isKnown = x >= 0 && y >= 0 && x < Pixels && y < Pixels;
    if (!isKnown)
        return true;
    const auto topAt = [&](int column, int row) {
        const auto* line = reinterpret_cast<const QRgb*>(m_top.constScanLine(std::clamp(row, 0, Pixels - 1)));
        return int(line[std::clamp(column, 0, Pixels - 1)] & RGB_MASK);
    };
    const int column = int(x);
    const int row = int(y);
    const int around[] = {topAt(column - EdgePixels, row), topAt(column + EdgePixels, row),
        topAt(column, row - EdgePixels), topAt(column, row + EdgePixels)};
    const bool isOnTop = std::find(std::begin(around), std::end(around), level) != std::end(around);
    return isOnTop || *std::max_element(std::begin(around), std::end(around)) < level;
}

zqSvgCover::Stretches zqSvgCover::seenStretches(const zqBezierPath& path, int level) const
{
    constexpr int LengthSamples = 8;
    Stretches stretches;
    bool wasSeen = false;
    for (size_t i = 0; i < path.size(); ++i) {
        const zqBezierCurve& curve = path.data()[i];
        const float pixels = curve.length(LengthSamples) * Pixels / m_side;
        const int steps = int(std::min(pixels, 2.0f * Pixels)) + 1;
        for (int k = 0; k < steps; ++k) {
            const float place = float(k) / float(steps);
            const bool isNowSeen = isSeen(curve.getPoint(place), level);
            if (isNowSeen && !wasSeen)
                stretches.push_back({float(i) + place, float(path.size())});
            else if (wasSeen && !isNowSeen)
                stretches.back().to = float(i) + place;
            wasSeen = isNowSeen;
        }
    }
    return stretches;
}

static bool isClosed(const zqBezierPath& path)
{
    return path.data().front().start().distance(path.data().back().end()) == 0;
}

/// In the page's units. It may go on behind the path's end, from its start.
static float lengthOf(const zqBezierPath& path, float from, float to)
{
    constexpr int LengthSamples = 8;
    float length = 0;
    for (auto i = int(from); float(i) < to; ++i) {
        const zqBezierCurve& curve = path.data()[size_t(i) % path.size()];
        length += curve.length(LengthSamples) * (std::min(to - float(i), 1.0f) - std::max(from - float(i), 0.0f));
    }
    return length;
}

static zqBezierPath part(const zqBezierPath& path, float from, float to)
{
    zqBezierPath result;
    result.setColor(path.color());
    result.setGradient(path.gradient());
    for (auto i = int(from); float(i) < to; ++i) {
        const zqBezierCurve& curve = path.data()[size_t(i) % path.size()];
        const float start = std::max(from - float(i), 0.0f);
        const float end = std::min(to - float(i), 1.0f);
        result.add(start == 0 && end == 1 ? curve : curve.part(start, end));
    }
    return result;
}

/// Shorter gaps are closed, and what is left of shorter lines goes.
std::vector<zqBezierPath> zqSvgCover::seenParts(
    const zqBezierPath& path, const Stretches& seen, float shortestGap) const
{
    const auto count = float(path.size());
    Stretches parts;
    for (const Stretch& stretch : seen) {
        if (!parts.empty() && lengthOf(path, parts.back().to, stretch.from) < shortestGap * m_side)
            parts.back().to = stretch.to;
        else
            parts.push_back(stretch);
    }
    const bool isRound = !parts.empty() && isClosed(path);
    if (isRound && lengthOf(path, parts.back().to, parts.front().from + count) < shortestGap * m_side) {
        if (parts.size() == 1)
            return {path};
        parts.back().to = parts.front().to + count;
        parts.erase(parts.begin());
    }
    std::vector<zqBezierPath> result;
    for (const auto& [from, to] : parts)
        if (to - from == count || lengthOf(path, from, to) >= ShortestLine * m_side)
            result.push_back(part(path, from, to));
    return result;
}

/// Points that the beam needs in a crowded drawing, where each counts.
float zqSvgCover::cost(const std::vector<zqBezierPath>& paths) const
{
    constexpr float SidePoints = 21; // lit or dark
    constexpr float PathPoints = 2;
    constexpr float WaitPoints = 9; // after a long jump
    constexpr float LongJump = 0.25f; // of the side
    constexpr float ShortestWait = 0.25f; // of the longest
    constexpr int LengthSamples = 8;
    float points = 0;
    zqVec2 place = paths.empty() ? zqVec2() : paths.back().data().back().end(); // the next frame follows
    for (const zqBezierPath& path : paths) {
        const float jump = place.distance(path.data().front().start()) / m_side;
        points += PathPoints + jump * SidePoints + WaitPoints * std::clamp(jump / LongJump, ShortestWait, 1.0f);
        for (const zqBezierCurve& curve : path.data())
            points += curve.length(LengthSamples) / m_side * SidePoints;
        place = path.data().back().end();
    }
    return points;
}

std::vector<zqBezierPath> zqSvgCover::seen(const std::vector<zqBezierPath>& paths) const
{
    std::vector<Stretches> stretches;
    for (size_t i = 0; i < paths.size(); ++i)
        stretches.push_back(seenStretches(paths[i], i < m_levels.size() ? m_levels[i] : OnTop));
    const float most = cost(paths);
    for (const float shortestGap : ShortestGaps) {
        std::vector<zqBezierPath> result;
        for (size_t i = 0; i < paths.size(); ++i)
            for (zqBezierPath& part : seenParts(paths[i], stretches[i], shortestGap))
                result.push_back(std::move(part));
        if (!result.empty() && cost(result) <= most)
            return result;
    }
    return paths;
}
