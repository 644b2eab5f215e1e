#include "zqMovingFilter.h"

static constexpr int MovingFilterPointsPerStep = 8;

void zqMovingFilter::process(zqVertex& point)
{
    const zqMusic& music = hear();
    if (--m_pointsLeft < 0) {
        m_pointsLeft = MovingFilterPointsPerStep - 1;
        advance(MovingFilterPointsPerStep * SecondsPerPoint, music);
    }
    apply(point);
}
