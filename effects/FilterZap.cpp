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
    if (m_isB) {
        m_turns = 2 * zqFilterMath::cycle01((m_turns + music.tempo175.step * BlocksPerReading * ShakesPerBeat) / 2);
        m_radius = clamp01(2 * music.surprise) * LargestShake;
    } else {
        m_turns = music.tempo175.phase;
        m_step = music.tempo175.step * BlocksPerPoint * WavesPerBeat;
    }
}

/// Frames end anywhere in a turn: if it simply went on, a picture at rest would jump from one to the next.
void FilterZap::beginFrame()
{
    m_start = m_turns;
    const float angle = zqFilterMath::thereAndBack(m_turns) * zqMaths::TwoPi;
    m_shakeX = std::sin(angle) * m_radius;
    m_shakeY = std::cos(angle) * m_radius;
}

void FilterZap::process(zqVertex& point)
{
    hear();
    if (m_isB) {
        point.x() += m_shakeX;
        point.y() += m_shakeY;
    } else {
        wobble(point);
    }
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
    m_phase = zqFilterMath::cycle01(m_phase + m_step);
    const float wave = WaveHeight * std::sin(m_phase * zqMaths::TwoPi);
    point.x() += m_acrossX * wave;
    point.y() += m_acrossY * wave;
}
