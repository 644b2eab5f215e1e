#include "strokes.h"

#include "zqMaths.h"
#include "zqRandomGenerator.h"
#include "zqRendererOpenlase.h"
#include "zqStreak.h"

#include <algorithm>

static constexpr float PiecesPerUnit = 64; ///< of a circle's radius
static constexpr int FewestPieces = 12;
static constexpr int ArcPieces = 8;

void drawCircleInPicture(zqRendererOpenlase* renderer, const zqVec2& centre, float radius, unsigned color)
{
    // Begins where the circle is furthest outside, so that no arc is cut in two.
    const float first = std::atan2(centre.y, centre.x);
    const int pieces = std::max(FewestPieces, int(PiecesPerUnit * radius));
    bool isOpen = false;
    for (int i = 0; i <= pieces; ++i) {
        const zqVec2 point = centre + polar(first + zqMaths::TwoPi * float(i) / float(pieces), radius);
        const bool isInside = std::max(std::fabs(point.x), std::fabs(point.y)) <= 1;
        if (isInside && !isOpen)
            renderer->begin(OL_LINESTRIP);
        if (isInside)
            renderer->vertex(point.x, point.y, color);
        else if (isOpen)
            renderer->end();
        isOpen = isInside;
    }
    if (isOpen)
        renderer->end();
}

void drawArc(zqRendererOpenlase* renderer, float radius, float from, float to, unsigned color)
{
    renderer->begin(OL_LINESTRIP);
    for (int i = 0; i <= ArcPieces; ++i) {
        const zqVec2 point = polar(from + (to - from) * float(i) / ArcPieces, radius);
        renderer->vertex(point.x, point.y, color);
    }
    renderer->end();
}

void addSpikes(zqRendererOpenlase* renderer, const zqVec2& centre, float radius, unsigned color)
{
    for (int i = 0; i < 2; ++i) {
        const zqVec2 arm = polar(randRange(0, TwoPi), radius);
        addStreak(renderer, centre - arm, centre + arm, color);
    }
}
