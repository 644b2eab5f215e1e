#include "FilterZap.h"

#include "zqFilterMath.h"
#include "zqMaths.h"

#include <cmath>

static constexpr float WavesPerBeat = 64;
static constexpr float WaveHeight = 0.06f;
static constexpr float SmallestStep = 0.001f; ///< of a beam whose direction can be told
static constexpr float ShakesPerBeat = 16;
static constexpr float LargestShake = 0.2f;

void FilterZap::onMusic(const zqMusic& music)
{
    m_step = music.tempo175.step * BlocksPerPoint * (m_isB ? ShakesPerBeat : WavesPerBeat);
    m_radius = clamp01(2 * music.surprise) * LargestShake;
}

void FilterZap::process(zqVertex& point)
{
    hear();
    m_phase = 2 * zqFilterMath::cycle01((m_phase + m_step) / 2);
    if (m_isB)
        shake(point);
    else
        wobble(point);
}

void FilterZap::wobble(zqVertex& point)
{
    const float dx = point.x() - m_lastX;
    const float dy = point.y() - m_lastY;
    m_lastX = point.x();
    m_lastY = point.y();
    const float length = std::hypot(dx, dy);
    if (length > SmallestStep) {
        m_acrossX = dy / length;
        m_acrossY = -dx / length;
    }
    const float wave = WaveHeight * std::sin(m_phase * zqMaths::TwoPi);
    point.x() += m_acrossX * wave;
    point.y() += m_acrossY * wave;
}

void FilterZap::shake(zqVertex& point) const
{
    const float angle = zqFilterMath::thereAndBack(m_phase) * zqMaths::TwoPi;
    point.x() += std::sin(angle) * m_radius;
    point.y() += std::cos(angle) * m_radius;
}
