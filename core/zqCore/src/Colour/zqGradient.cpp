#include "zqGradient.h"

#include "zqClamp.h"
#include "zqColorUtil.h"

#include <algorithm>

zqGradient::zqGradient(const zqVec2& start, const zqVec2& end, std::vector<Stop> stops)
    : m_start(start)
    , m_end(end)
    , m_stops(std::move(stops))
{
    const auto isBefore = [](const Stop& a, const Stop& b) {
        return a.offset < b.offset;
    };
    std::stable_sort(m_stops.begin(), m_stops.end(), isBefore);
}

unsigned zqGradient::getColor(float x, float y) const
{
    if (m_stops.empty())
        return 0;
    const zqVec2 line = m_end - m_start;
    const zqVec2 way = zqVec2(x, y) - m_start;
    const float squaredLength = line.x * line.x + line.y * line.y;
    const float offset = squaredLength > 0 ? clamp01((way.x * line.x + way.y * line.y) / squaredLength) : 1;

    const auto isBeyond = [](float o, const Stop& stop) {
        return o < stop.offset;
    };
    const auto next = std::upper_bound(m_stops.begin(), m_stops.end(), offset, isBeyond);
    if (next == m_stops.begin())
        return m_stops.front().color;
    const Stop& from = *(next - 1);
    if (next == m_stops.end())
        return from.color;
    const float t = (offset - from.offset) / (next->offset - from.offset);
    return unsigned(zqColorUtil::lerpInt(int(from.color), int(next->color), t));
}

void zqGradient::translate(const zqVec2& by)
{
    m_start += by;
    m_end += by;
}

void zqGradient::scale(float x, float y)
{
    m_start = {m_start.x * x, m_start.y * y};
    m_end = {m_end.x * x, m_end.y * y};
}

void zqGradient::rotate(float radians)
{
    m_start.rotate(radians);
    m_end.rotate(radians);
}
