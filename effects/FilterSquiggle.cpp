#include "FilterSquiggle.h"

#include "zqFilterMath.h"
#include "zqMaths.h"

#include <cmath>

static constexpr float LoopsPerBeatA = 1024;
static constexpr float LoopsPerBeatB = 512;
static constexpr float LargestRadiusA = 1.0f / 24;
static constexpr float RadiusB = 1.0f / 32;

void FilterSquiggle::onMusic(const zqMusic& music)
{
    m_step = music.tempo175.step * BlocksPerPoint * (m_isB ? LoopsPerBeatB : LoopsPerBeatA);
    m_radius = m_isB ? RadiusB : LargestRadiusA * zqFilterMath::cosine01(music.reactor1.walkPhase - 0.25f);
}

void FilterSquiggle::process(zqVertex& point)
{
    hear();
    m_phase = 2 * zqFilterMath::cycle01((m_phase + m_step) / 2);
    const float turns = m_isB ? zqFilterMath::thereAndBack(m_phase) : m_phase;
    point.x() += std::sin(turns * zqMaths::TwoPi) * m_radius;
    point.y() += std::cos(turns * zqMaths::TwoPi) * m_radius;
}
