#include "zqStreak.h"

#include "zqRendererOpenlase.h"

static constexpr int Wait = 3; ///< dark points, until the beam has come to rest
static constexpr int Light = 3; ///< points from the tail to the head

void addStreak(zqRendererOpenlase* renderer, const zqVec2& tail, const zqVec2& head, unsigned color)
{
    renderer->vertex(tail.x, tail.y, 0, Wait);
    for (int i = 0; i < Light; ++i) {
        const zqVec2 point = tail + (head - tail) * (float(i) / (Light - 1));
        renderer->vertex(point.x, point.y, color);
    }
}
