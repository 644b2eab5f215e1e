#include "zqGameObject.h"

#include "zqColorUtil.h"
#include "zqRendererOpenlase.h"

#include <algorithm>
#include <atomic>

static constexpr float Gravity = 2.4f; ///< laser units a second, each second
static constexpr float OverlapMargin = 0.01f;

static int nextId()
{
    static std::atomic<int> lastId{0};
    return ++lastId;
}

zqGameObject::zqGameObject()
    : id(nextId())
{
}

void zqGameObject::init()
{
    position = velocity = acceleration = zqVec2();
    rotation = 0;
    active = visible = true;
    dead = clampToScreen = gravity = false;
    gravityScale = 1;
}

void zqGameObject::update(float seconds)
{
    if (!active)
        return;

    const zqVec2 fall(0, gravity ? -Gravity * gravityScale : 0);
    velocity += (acceleration + fall) * seconds;
    position += velocity * seconds;
    if (lifetime > 0) {
        lifetime -= seconds;
        dead = dead || lifetime <= 0;
    }
    timeAlive += seconds;
    if (clampToScreen) {
        position.x = std::max(-1.0f, std::min(position.x, 1 - size.x));
        position.y = std::max(-1.0f, std::min(position.y, 1 - size.y));
    }
    updateGameObject(seconds);
}

void zqGameObject::draw(zqRendererOpenlase* renderer)
{
    if (visible)
        drawGameObject(renderer);
}

bool zqGameObject::overlaps(const zqGameObject& other) const
{
    return position.x < other.position.x + other.size.x && other.position.x < position.x + size.x
        && position.y + OverlapMargin < other.position.y + other.size.y
        && other.position.y < position.y + size.y - OverlapMargin;
}

bool zqGameObject::overlaps(const zqVec2& point) const
{
    return position.x < point.x && point.x < position.x + size.x && position.y + OverlapMargin < point.y
        && point.y < position.y + size.y - OverlapMargin;
}

void zqGameObject::setLifetime(float seconds)
{
    lifetime = totalLifetime = seconds;
}

float zqGameObject::getLifetimePercentage() const
{
    return totalLifetime > 0 ? std::max(0.0f, lifetime) / totalLifetime : 0;
}

/// The colour at a place (0 to 1) along a list of colours.
static unsigned colorAlong(const QList<int>& colors, float place)
{
    if (colors.isEmpty())
        return 0xFFFFFF;
    const float entry = place * (colors.size() - 1);
    const int first = std::min(static_cast<int>(entry), colors.size() - 1);
    const int second = std::min(first + 1, colors.size() - 1);
    return zqColorUtil::lerpInt(colors[first], colors[second], entry - first);
}

void zqGameObject::drawVertexRainbow(
    zqRendererOpenlase* renderer, const QList<zqVec2>& points, const QList<int>& colors, int n, int repeat)
{
    const int segments = points.size() - 1;
    for (int segment = 0; segment < segments; ++segment) {
        const zqVec2 from = points[segment];
        const zqVec2 way = points[segment + 1] - from;
        for (int i = 0; i < n; ++i) {
            const float part = n > 1 ? static_cast<float>(i) / (n - 1) : 0;
            const bool isCorner = i == 0 || i == n - 1;
            const bool isEnd = (segment == 0 && i == 0) || (segment == segments - 1 && i == n - 1);
            const int dwell = repeat < 2 || !isCorner ? 1 : isEnd ? repeat / 2 : repeat;
            const zqVec2 point = from + way * part;
            renderer->vertex(point.x, point.y, colorAlong(colors, (segment + part) / segments), dwell);
        }
    }
}
