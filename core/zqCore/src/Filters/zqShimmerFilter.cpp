#include "zqShimmerFilter.h"

#include "zqColorUtil.h"
#include "zqFilterMath.h"
#include "zqFilterMusic.h"
#include "zqMaths.h"
#include "zqMusicManager.h"
#include "zqTempoAC.h"

#include <cmath>

static constexpr float CyclesPerBeat = 512;
static constexpr float BlocksPerPoint = 0.002f; ///< a sound block lasts 500 points
static constexpr float Swing = 1 / 6.0f; ///< turns of hue

void zqShimmerFilter::process(zqVertex& point)
{
    m_phase = zqFilterMath::cycle01(m_phase + m_step);
    zqBeamPainter::process(point);
}

void zqShimmerFilter::advance(float, const zqMusicMoment&, bool)
{
    const zqMusicManager* manager = zqFilterMusic::manager();
    m_step = manager ? manager->m_tempoAc175->phaseStep * BlocksPerPoint * CyclesPerBeat : 0;
}

void zqShimmerFilter::paint(zqVertex& point, float)
{
    const float turns = std::sin(m_phase * zqMaths::TwoPi) * Swing * m_colors;
    zqColorUtil::hueShift(point.r(), point.g(), point.b(), turns);
}
