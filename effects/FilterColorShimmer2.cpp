#include "FilterColorShimmer2.h"

#include "zqColorUtil.h"
#include "zqFilterMath.h"

#include <algorithm>

static constexpr float SmallestJump = 0.33f; ///< turns; the largest is twice that

void FilterColorShimmer2::onMusic(const zqMusic& music)
{
    const bool isOnBeat = music.tempo20.pulse > 0.9375f && music.reactor1.output > 0.5f;
    m_isStrong = music.surprise > 0.75f || music.reactor4.output > 0.66f || isOnBeat;
    m_amount = std::clamp((music.volume + music.rhythm) * 0.5f + 0.25f, 0.5f, 1.0f) * m_colors;
}

void FilterColorShimmer2::process(zqVertex& point)
{
    hear();
    if (m_isStrong) {
        const float random = 2 * zqFilterMath::rand01() - 1;
        m_jump = random * SmallestJump + (random < 0 ? -SmallestJump : SmallestJump);
    }
    zqColorUtil::hueShift(point.r(), point.g(), point.b(), m_amount * m_jump);
}
