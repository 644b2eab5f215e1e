#include "zqRing.h"

#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqRendererOpenlase.h"

#include <cmath>

void drawRing(zqRendererOpenlase* renderer, const zqVec2& centre, float radius, unsigned top, unsigned foot, int points)
{
    renderer->begin(OL_POINTS);
    for (int i = 0; i <= points; ++i) {
        const float angle = zqMaths::TwoPi * float(i) / float(points);
        const float height = std::sin(angle);
        renderer->vertex(centre.x + radius * std::cos(angle), centre.y + radius * height,
            zqColorUtil::mix(foot, top, 0.5f + 0.5f * height));
    }
    renderer->end();
}
