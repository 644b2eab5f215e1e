#include "FilterWavy.h"

#include "zqClamp.h"
#include "zqMaths.h"

#include <cmath>

static constexpr float WavyLargestHeight = 0.25f;
static constexpr float Scale = 0.75f; ///< leaves room for the waves

void FilterWavy::onMusic(const zqMusic& music)
{
    // Whole waves a beat, or they would jump where the beat begins.
    m_phase = music.tempo20.phase * std::round(m_waves);
    m_height = clamp01(music.reactor1.signal * 4 - 0.25f) * WavyLargestHeight;
}

void FilterWavy::process(zqVertex& point)
{
    hear();
    const float angle = (point.y() / 2 * m_waves + m_phase) * zqMaths::TwoPi;
    const float wave = (std::sin(angle) + std::sin(2 * angle) + std::sin(4 * angle)) / 3;
    point.x() = (point.x() + m_height * wave) * Scale;
    point.y() *= Scale;
}
