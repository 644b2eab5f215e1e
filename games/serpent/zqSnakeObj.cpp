#include "zqSnakeObj.h"

#include "zqDirections.h"
#include "zqRendererOpenlase.h"
#include "zqSerpentMaze.h"

#include <algorithm>

static constexpr size_t LongestBody = 50;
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
    traceBody();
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
    traceBody();
}

void zqSnakeObj::decreaseLength(size_t count)
{
    if (m_body.size() > count)
        m_body.resize(m_body.size() - count);
    traceBody();
}

/// A cell that counts twice, while the snake grows, is one of the picture, too.
void zqSnakeObj::traceBody()
{
    constexpr int Size = zqSerpentMaze::Size;
    zqGrid<bool> isBody(Size, Size);
    for (const zqCell cell : m_body)
        isBody.set(cell, true);
    m_outline = cellOutline(
        Size, Size, [&isBody](zqCell cell) { return isBody.at(cell) ? BodyColour : 0; }, {{0.5f, 0.5f}, {1, 1}});
}

/// The head fills its cell and reaches into the next one.
void zqSnakeObj::draw(zqRendererOpenlase* renderer, float seconds) const
{
    m_outline.draw(renderer, {});
    const zqVec2 ahead(float(m_direction.x), float(m_direction.y));
    const zqVec2 side = leftOf(ahead) * 0.5f;
    const zqVec2 back = middleOf(m_head) - ahead * 0.5f;
    const zqVec2 nose = back + ahead * (1 + progressAfter(seconds));
    renderer->begin(OL_LINESTRIP);
    for (const zqVec2& corner : {back - side, nose - side, nose + side, back + side, back - side})
        renderer->vertex(corner.x, corner.y, HeadColour);
    renderer->end();
}
