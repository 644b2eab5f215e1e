#include "FilterJelly.h"

#include "zqFilterMath.h"

void FilterJelly::onMusic(const zqMusic& music)
{
    const float widthPhases[] = {music.reactor3.walkPhase, music.tempo175.phase, music.fastPulse};
    const float heightPhases[] = {music.reactor1.walkPhase, music.tempo117.phase, music.slowPulse};
    m_width = 0.5f + 0.5f * zqFilterMath::cosine01(widthPhases[m_kind]);
    m_height = 0.5f + 0.5f * zqFilterMath::cosine01(heightPhases[m_kind] - 0.25f);
}

void FilterJelly::process(zqVertex& point)
{
    hear();
    point.x() *= m_width;
    point.y() *= m_height;
}
