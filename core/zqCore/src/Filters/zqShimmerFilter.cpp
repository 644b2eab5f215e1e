#include "zqShimmerFilter.h"

#include "zqColorUtil.h"
#include "zqMaths.h"

#include <cmath>

static constexpr float CyclesPerBeat = 512;
static constexpr float Swing = 1 / 6.0f; ///< turns of hue

void zqShimmerFilter::process(zqVertex& point)
{
    m_phase = zqFilterMath::cycle01(m_phase + m_step);
    zqBeamPainter::process(point);
}

void zqShimmerFilter::advance(float, const zqMusic& music, bool)
{
    m_step = music.tempo175.step * BlocksPerPoint * CyclesPerBeat;
}

void zqShimmerFilter::paint(zqVertex& point, float)
{
    const float turns = std::sin(m_phase * zqMaths::TwoPi) * Swing * m_colors;
    zqColorUtil::hueShift(point.r(), point.g(), point.b(), turns);
}
