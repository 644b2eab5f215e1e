#include "zqStreak.h"

#include "zqRendererOpenlase.h"

static constexpr int Wait = 3; ///< dark points, until the beam has come to rest

void addStreak(zqRendererOpenlase* renderer, const zqVec2& tail, const zqVec2& head, unsigned color, int points)
{
    renderer->vertex(tail.x, tail.y, 0, Wait);
    for (int i = 0; i < points; ++i) {
        const zqVec2 point = tail + (head - tail) * (float(i) / float(points - 1));
        renderer->vertex(point.x, point.y, color);
    }
}

void addSquare(zqRendererOpenlase* renderer, const zqVec2& corner, unsigned color)
{
    static constexpr float Side = 0.01f;
    static constexpr int Light = 3; ///< points a corner
    const auto [x, y] = corner;
    renderer->vertex(x, y, 0, Wait);
    for (const zqVec2& place : {zqVec2(x, y), {x + Side, y}, {x + Side, y + Side}, {x, y + Side}, {x, y}})
        renderer->vertex(place.x, place.y, color, Light);
}
