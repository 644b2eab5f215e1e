#include "FilterZoom.h"

#include "zqClamp.h"

#include <cmath>

static constexpr float Depth = 0.25f; ///< how much of its size the picture loses between the beats
static constexpr float DepthOfWalk = 0.3875f;

void FilterZoom::process(zqVertex& point)
{
    const zqEffectMusic& music = hear();
    const float beat = music.isSilent ? 0
        : m_kind == 1                 ? clamp01(2 * music.tempo117.pulse - 1)
        : m_kind == 2                 ? clamp01(music.fastPulse)
                                      : clamp01(1 - std::fabs(2 * music.reactor2.walkPhase - 1));
    const float size = 1 - (m_kind == 1 || m_kind == 2 ? Depth : DepthOfWalk) * (1 - beat);
    point.x() *= size;
    point.y() *= size;
}
