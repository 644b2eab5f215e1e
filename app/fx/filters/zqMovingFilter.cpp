#include "zqMovingFilter.h"

static constexpr int PointsPerStep = 8;

void zqMovingFilter::process(zqVertex& point)
{
    const zqMusic& music = hear();
    if (--m_pointsLeft < 0) {
        m_pointsLeft = PointsPerStep - 1;
        advance(PointsPerStep * SecondsPerPoint, music);
    }
    apply(point);
}
