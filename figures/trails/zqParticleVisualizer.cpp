#include "zqParticleVisualizer.h"

#include "zqMaths.h"

#include <algorithm>
#include <cmath>

static constexpr float GoldenAngle = 137.508f; ///< degrees: however many follow each other, they spread evenly
static constexpr int Squares = 10; ///< at once
/// The figure begins as if it had gone on for a second.
static constexpr float StepAhead = 1.0f / 30;
static constexpr int StepsAhead = 30;
static constexpr float Sharpness = 1.0f / 6; ///< of the drive's answer to the level

zqParticleVisualizer::zqParticleVisualizer(Tune* tune)
    : m_tune(tune)
    , m_square({1, 1})
    , m_particles(Squares)
{
    m_scan.startWait = 4;
    m_scan.cornerDwell = 2;
}

void zqParticleVisualizer::draw()
{
    m_square.setRenderer(m_renderer);
    const zqLoudness loudness = zqLoudness::of(m_music);
    m_tune(m_particles.emitter, loudness);
    if (m_particles.isEmpty())
        for (int i = 0; i < StepsAhead; ++i)
            m_particles.update(StepAhead);
    m_particles.update(seconds());
    m_particles.draw(m_square);
}

/// Squares that tumble about the picture, more of them and larger ones on the beat.
void zqParticleVisualizer::Tumbling(zqParticleSystem::Emitter& emitter, const zqLoudness& loudness)
{
    const float level = loudness.ends();
    const float drive = zqMaths::normExp(level, Sharpness);
    const float first = loudness.levels[0];
    emitter.rate = 9 + 50 * level * level;
    emitter.life = {1, 0.2f};
    emitter.turn = GoldenAngle;
    emitter.room = 0.47f + 0.16f * level;
    emitter.speed = {0.31f * drive, 0.16f * drive};
    emitter.pull = 0.16f * (drive + 1);
    emitter.startSize = {std::max(0.2f, 0.46f * drive), 0};
    emitter.endSize = emitter.startSize;
    emitter.startSpin = {80 * drive, 10 * drive};
    emitter.endSpin = {0, 30};
    emitter.startColor = {{{first}, {first / 2}, {1 - level}}};
    emitter.endColor = {{{0, first}, {0, 1 - loudness.levels[3]}, {0.3f, 1 - level}}};
}

/// Squares that crowd in the middle and spread over the picture on the beat. Small ones grow, large ones shrink.
void zqParticleVisualizer::Blooming(zqParticleSystem::Emitter& emitter, const zqLoudness& loudness)
{
    const float level = loudness.full();
    const float drive = zqMaths::normExp(level, Sharpness);
    emitter.rate = 10 + 60 * level * level;
    emitter.life = {1.3f, 0};
    emitter.turn = GoldenAngle;
    emitter.room = 0.16f + 0.5f * level;
    emitter.speed = {0.31f * drive, 0.16f * drive};
    emitter.pull = 0.47f * (drive + 1);
    emitter.startSize = {0.42f * drive + 0.02f, 0};
    emitter.endSize = {0.24f * drive + 0.08f, 0.07f * drive + 0.02f};
    emitter.startSpin = {40 * drive, 10 * drive};
    emitter.endSpin = {};
    const float first = loudness.levels[0];
    const float second = loudness.levels[1];
    emitter.startColor = {{{first}, {second}, {1 - first}}};
    emitter.endColor = {{{first, 0.1f}, {1 - second, 0.1f}, {1 - first, 0.1f}}};
}
