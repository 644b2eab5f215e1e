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

/// Of the body, from the head's cell to the tail; empty without one. The tail glides, too, but for the step in which
/// the snake grows.
std::vector<zqVec2> zqSnakeObj::spine(float progress) const
{
    std::vector<zqVec2> points{middleOf(m_head)};
    const auto add = [&points](const zqVec2& point) {
        if (point.distance(points.back()) > 0.01f)
            points.push_back(point);
    };
    for (size_t i = 0; i + 1 < m_body.size(); ++i)
        add(middleOf(m_body[i]));
    const zqVec2 last = points.back();
    if (!m_body.empty())
        add(last + (middleOf(m_body.back()) - last) * (1 - progress));
    if (points.size() < 2)
        return {};
    points.back() += (points.back() - points[points.size() - 2]).normalize() * 0.5f;
    points.front() += (points[1] - points.front()).normalize() * 0.5f;
    return points;
}

static void drawBody(zqRendererOpenlase* renderer, const std::vector<zqVec2>& spine)
{
    const size_t last = spine.size() - 1;
    const auto across = [&spine](size_t i) { // of the piece that begins there
        return leftOf((spine[i + 1] - spine[i]).normalize()) * HalfWidth;
    };
    const auto add = [&](size_t i, float side) {
        const zqVec2 before = across(i > 0 ? i - 1 : 0);
        const zqVec2 behind = across(std::min(i, last - 1));
        const zqVec2 place = spine[i] + (before == behind ? before : before + behind) * side;
        renderer->vertex(place.x, place.y, BodyColour);
    };
    renderer->begin(OL_LINESTRIP);
    for (size_t i = 0; i <= last; ++i)
        add(i, 1);
    for (size_t i = last + 1; i-- > 0;)
        add(i, -1);
    add(0, 1);
    renderer->end();
}

/// The head fills its cell and reaches into the next one.
void zqSnakeObj::draw(zqRendererOpenlase* renderer, float seconds) const
{
    const float progress = progressAfter(seconds);
    const std::vector<zqVec2> body = spine(progress);
    if (!body.empty())
        drawBody(renderer, body);

    const zqVec2 ahead(float(m_direction.x), float(m_direction.y));
    const zqVec2 side = leftOf(ahead) * HalfWidth;
    const zqVec2 back = middleOf(m_head) - ahead * 0.5f;
    const zqVec2 nose = back + ahead * (1 + progress);
    renderer->begin(OL_LINESTRIP);
    for (const zqVec2& corner : {back - side, nose - side, nose + side, back + side, back - side})
        renderer->vertex(corner.x, corner.y, HeadColour);
    renderer->end();
}
