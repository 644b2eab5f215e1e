#include "FilterColorCycle.h"

#include "zqColorUtil.h"
#include "zqFilterMath.h"

static constexpr float ColorCycleBeatsPerCycle = 3;

void FilterColorCycle::onMusic(const zqMusic& music)
{
    m_phase
        = zqFilterMath::cycle01(m_phase + music.tempo20.step * BlocksPerReading / ColorCycleBeatsPerCycle * m_speed);
}

void FilterColorCycle::process(zqVertex& point)
{
    hear();
    zqColorUtil::hueShift(point.r(), point.g(), point.b(), m_phase);
}
