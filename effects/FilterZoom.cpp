#include "FilterZoom.h"

#include "zqClamp.h"

#include <cmath>

static constexpr float ZoomDepth = 0.25f; ///< how much of its size the picture loses between the beats
static constexpr float DepthOfWalk = 0.3875f;

void FilterZoom::process(zqVertex& point)
{
    const zqMusic& music = hear();
    float beat = 0;
    float depth = ZoomDepth;
    switch (m_kind) {
    case 1:
        beat = 2 * music.tempo117.pulse - 1;
        break;
    case 2:
        beat = music.fastPulse;
        break;
    default:
        beat = 1 - std::fabs(2 * music.reactor2.walkPhase - 1);
        depth = DepthOfWalk;
    }
    const float size = 1 - depth + depth * (music.isSilent ? 0 : clamp01(beat));
    point.x() *= size;
    point.y() *= size;
}
