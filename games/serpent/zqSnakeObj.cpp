#include "zqSnakeObj.h"

#include "zqDirections.h"
#include "zqRendererOpenlase.h"

#include <algorithm>

static constexpr size_t LongestBody = 50;
static constexpr float HalfWidth = 0.45f; ///< cells
static constexpr unsigned HeadColour = 0xFF0000;
static constexpr unsigned BodyColour = 0x00FF00;

static zqVec2 middleOf(zqCell cell)
{
    return {float(cell.x) + 0.5f, float(cell.y) + 0.5f};
}

bool zqSnakeObj::update(float seconds)
{
    m_progress += float(speed) * seconds;
    if (m_progress < 1)
        return false;
    m_progress -= 1;
    m_body.push_front(m_head);
    m_body.pop_back();
    m_head += m_direction;
    return true;
}

bool zqSnakeObj::turn(zqCell direction)
{
    if (direction == zqCell{} || direction.x * m_direction.x + direction.y * m_direction.y != 0)
        return false;
    m_direction = direction;
    return true;
}

float zqSnakeObj::progressAfter(float seconds) const
{
    return std::min(m_progress + float(speed) * seconds, 1.0f);
}

zqVec2 zqSnakeObj::eye(float seconds) const
{
    return middleOf(m_head) + zqVec2(float(m_direction.x), float(m_direction.y)) * progressAfter(seconds);
}

bool zqSnakeObj::isSelfIntersection() const
{
    return std::find(m_body.begin(), m_body.end(), m_head) != m_body.end();
}

void zqSnakeObj::increaseLength()
{
    if (m_body.size() < LongestBody)
        m_body.push_back(m_body.empty() ? m_head : m_body.back());
}

void zqSnakeObj::decreaseLength(size_t count)
{
    if (m_body.size() > count)
        m_body.resize(m_body.size() - count);
}

/// From nose to tail. The tail glides, too, but for the step in which the snake grows.
std::vector<zqVec2> zqSnakeObj::spine(float progress) const
{
    const zqVec2 ahead(float(m_direction.x), float(m_direction.y));
    const zqVec2 head = middleOf(m_head);
    if (m_body.empty())
        return {head + ahead * (progress + 0.5f), head + ahead * (progress - 0.5f)};

    std::vector<zqVec2> points{head + ahead * (progress + 0.5f), head};
    const auto add = [&points](const zqVec2& point) {
        if (point.distance(points.back()) > 0.01f)
            points.push_back(point);
    };
    for (size_t i = 0; i + 1 < m_body.size(); ++i)
        add(middleOf(m_body[i]));
    const zqVec2 last = points.back();
    add(last + (middleOf(m_body.back()) - last) * (1 - progress));
    points.back() += (points.back() - points[points.size() - 2]).normalize() * 0.5f;
    return points;
}

void zqSnakeObj::draw(zqRendererOpenlase* renderer, float seconds) const
{
    const std::vector<zqVec2> points = spine(progressAfter(seconds));
    const size_t last = points.size() - 1;
    const auto across = [&points](size_t i) { // of the piece that begins there
        const zqVec2 way = (points[i + 1] - points[i]).normalize();
        return leftOf(way) * HalfWidth;
    };
    // A piece of the stroke has the colour of its end.
    const auto add = [&](size_t i, float side, bool isHead) {
        const zqVec2 before = across(i > 0 ? i - 1 : 0);
        const zqVec2 behind = across(std::min(i, last - 1));
        const zqVec2 offset = before == behind ? before : before + behind;
        const zqVec2 place = points[i] + offset * side;
        renderer->vertex(place.x, place.y, isHead || m_body.empty() ? HeadColour : BodyColour);
    };
    renderer->begin(OL_LINESTRIP);
    for (size_t i = 0; i <= last; ++i)
        add(i, 1, i <= 1);
    for (size_t i = last + 1; i-- > 0;)
        add(i, -1, i == 0);
    add(0, 1, true);
    renderer->end();
}
