#include "zqRing.h"

#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqRendererOpenlase.h"

#include <cmath>

void drawRing(zqRendererOpenlase* renderer, const zqVec2& centre, float radius, unsigned top, unsigned foot)
{
    constexpr int Points = 12;
    renderer->begin(OL_POINTS);
    for (int i = 0; i <= Points; ++i) {
        const float angle = zqMaths::TwoPi * float(i) / Points;
        const float height = std::sin(angle);
        renderer->vertex(centre.x + radius * std::cos(angle), centre.y + radius * height,
            zqColorUtil::mix(foot, top, 0.5f + 0.5f * height));
    }
    renderer->end();
}
