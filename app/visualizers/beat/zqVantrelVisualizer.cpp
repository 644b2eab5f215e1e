#include "zqVantrelVisualizer.h"

#include "zqMaths.h"
#include "zqMusicManager.h"
#include "zqRandomGenerator.h"
#include "zqRendererOpenlase.h"

#include <algorithm>
#include <cmath>

static constexpr float FramesPerSecond = 30;
static constexpr float SlowestBeats = 0.005f; ///< a second; slower is no tempo
static constexpr float BeatsWithoutTempo = 1.0f / 60;
static constexpr float ShortestBeat = 0.0005f; ///< seconds
static constexpr float BackwardBeat = 2; ///< seconds, for a tempo that is no number or below 0

zqVantrelVisualizer::zqVantrelVisualizer()
{
    setPosition({1, 1});
}

void zqVantrelVisualizer::onShouldStart()
{
    m_renderer->setRenderParamsStandard();
    smoothCurves();

    m_events.addMusicReactor();
    m_events.addVantrelBeat();
    m_events.initWithMaxChannel(int(m_triggers.size()));
    int anims = 0;
    int families = 0;
    for (size_t channel = 0; channel < m_triggers.size(); ++channel) {
        const Trigger& trigger = m_triggers[channel];
        m_events.setSystemDropAndSensibilityForChannel(trigger.system, int(channel), trigger.drop, trigger.sensibility);
        anims = std::max(anims, trigger.anim + 1);
        families = std::max(families, trigger.family + 1);
    }
    m_timers.initWithAnimsAndStepFamilies(anims, families);
}

void zqVantrelVisualizer::onUpdate(zqSoundData* soundData, float seconds)
{
    m_events.update(soundData, seconds);
    if (m_events.silenceStarted || m_events.silenceEnded) {
        m_timers.reinit();
        onSilenceChanged(m_events.silent);
    }
    if (m_restsInSilence && m_events.silent)
        return;
    m_timers.update(seconds);
    for (size_t channel = 0; channel < m_triggers.size(); ++channel) {
        const Trigger& trigger = m_triggers[channel];
        updateAnimFamilyTimerWithSystemChannel(trigger.anim, trigger.family, trigger.system, int(channel));
    }
}

/// A step ends in one update, and the next one begins in a later one at the earliest.
void zqVantrelVisualizer::updateAnimFamilyTimerWithSystemChannel(
    int anim, int family, zqSoundEventUtil::System system, int channel)
{
    const bool isBusy = m_events.isSystemEventBusy(system, channel);
    if (isBusy && m_timers.isAnimAvailable(anim, family)) {
        endOfAnimation(anim, family);
        m_events.setSystemEventBusy(system, channel, false);
    } else if (!isBusy && m_events.isSystemEvent(system, channel)) {
        nextAnimation(anim, family);
        m_events.setSystemEventBusy(system, channel, true);
    }
}

void zqVantrelVisualizer::nextAnimation(int anim, int family)
{
    const int steps = maxStepForFamily(family);
    if (steps == 0 || !m_timers.isAnimAvailable(anim, family))
        return;
    const int step = zqRandomGenerator::instance()->generate(0, steps - 1);
    setupNextStepForAnimAndFamily(anim, family, step);
    m_timers.startTimer(anim, family, durationForStep(step, anim, family));
}

float zqVantrelVisualizer::durationForOneBeat(float margin) const
{
    float beats = m_musicManager->bestBpm() / 60; // a second
    if (std::fabs(beats) < SlowestBeats)
        beats = BeatsWithoutTempo;
    return beats > 0 ? std::max(ShortestBeat, 1 / beats - margin) : BackwardBeat;
}

float zqVantrelVisualizer::speedForTurns(float turns, float beats, float margin) const
{
    return turns * zqMaths::TwoPi / (beats * durationForOneBeat(margin) * FramesPerSecond);
}

void zqVantrelVisualizer::smoothCurves()
{
    OLRenderParams params = m_renderer->renderParams();
    params.curve_dwell = 0;
    m_renderer->setRenderParams(&params);
}
