#include "zqVantrelVisualizer.h"

#include "zqClamp.h"
#include "zqMaths.h"
#include "zqMusic.h"
#include "zqRandomGenerator.h"
#include "zqRendererOpenlase.h"

#include <algorithm>
#include <cmath>

static constexpr float FramesPerSecond = 30;
static constexpr float StepMargin = 0.04f; ///< seconds that a step ends before the beat that may start the next one
static constexpr float CalmPerSecond = 3;
static constexpr float SlowestBeats = 0.005f; ///< a second; slower is no tempo
static constexpr float BeatsWithoutTempo = 1.0f / 60;
static constexpr float ShortestBeat = 0.0005f; ///< seconds
static constexpr float BackwardBeat = 2; ///< seconds, for a tempo that is no number or below 0

void zqVantrelVisualizer::onShouldStart()
{
    zqFigure::onShouldStart();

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
    if (m_events.silenceStarted || m_events.silenceEnded)
        m_timers.reinit();
    const bool isPause = m_events.silent && m_music.hasHeardMusic;
    if (m_events.silent ? isPause && !m_isPause : m_events.silenceEnded)
        onSilenceChanged(m_events.silent);
    m_isPause = isPause;
    m_calm = clamp01(m_calm + (m_events.silent ? CalmPerSecond : -CalmPerSecond) * seconds);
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
        for (zqStepFollower* follower : m_followers)
            follower->finishStep(anim, family);
        endOfAnimation(anim, family);
        m_events.setSystemEventBusy(system, channel, false);
    } else if (!isBusy && m_events.isSystemEvent(system, channel)) {
        nextAnimation(anim, family);
        m_events.setSystemEventBusy(system, channel, true);
    }
}

void zqVantrelVisualizer::nextAnimation(int anim, int family)
{
    const int steps = family < int(m_steps.size()) ? m_steps[family].count : 0;
    if (steps == 0 || !m_timers.isAnimAvailable(anim, family))
        return;
    const int step = chooseStep(anim, family, zqRandomGenerator::instance()->generate(0, steps - 1));
    setupNextStepForAnimAndFamily(anim, family, step);
    const float seconds = beatsForStep(step, anim, family) * durationForOneBeat();
    m_timers.startTimer(anim, family, std::max(seconds - StepMargin, seconds / 2));
}

float zqVantrelVisualizer::beatsForStep(int, int, int family) const
{
    return m_steps[family].beats;
}

float zqVantrelVisualizer::durationForOneBeat(float margin) const
{
    float beats = m_music.bpm / 60; // a second
    if (std::fabs(beats) < SlowestBeats)
        beats = BeatsWithoutTempo;
    return beats > 0 ? std::max(ShortestBeat, 1 / beats - margin) : BackwardBeat;
}

float zqVantrelVisualizer::speedForTurns(float turns, float beats, float margin) const
{
    return turns * zqMaths::TwoPi / (beats * durationForOneBeat(margin) * FramesPerSecond);
}

zqStepFollower::zqStepFollower(zqVantrelVisualizer* figure)
    : m_figure(figure)
{
    figure->m_followers.push_back(this);
}

int zqStepFollower::animOf(int record, int family) const
{
    const auto& triggers = m_figure->m_triggers;
    const bool hasOwn = std::any_of(triggers.begin(), triggers.end(),
        [=](const auto& trigger) { return trigger.anim == record && trigger.family == family; });
    return hasOwn ? record : 0;
}

float zqStepFollower::progressOf(int record, int family) const
{
    return m_figure->stepProgress(animOf(record, family), family);
}
