#pragma once

#include "zqAnimTimerUtil.h"
#include "zqFigure.h"
#include "zqSoundEventUtil.h"

#include <vector>

class zqStepFollower;

/// Base of figures that change in steps on the beat. A figure has animations (its rings, its lines) and families of
/// steps (its colours, its sizes, its turns); a cell is one family of one animation. A sound event starts a random
/// step in its cell: the figure chooses new targets and glides there with `stepProgress`, and at the step's end the
/// targets become its current values.
class zqVantrelVisualizer : public zqFigure
{
public:
    /// The cell that steps to an event. Several triggers may share a cell.
    struct Trigger
    {
        int anim = 0;
        int family = 0;
        int drop = 1; ///< takes one event of so many
        zqSoundEventUtil::System system = zqSoundEventUtil::VantrelBeatB;
        float sensibility = 0; ///< the level that counts as an event of the music reactor
    };
    /// What a family of steps can do: how many different ones there are, 0 for none, and how long they take.
    struct Steps
    {
        int count = 0;
        float beats = 1;
    };

    void onShouldStart() override;
    /// Hears the events, moves the running steps on and starts new ones.
    void onUpdate(zqSoundData* soundData, float seconds) override;

protected:
    /// For the constructor. Every start begins with all cells free.
    void setTriggers(std::vector<Trigger> triggers) { m_triggers = std::move(triggers); }

    /// For the constructor: by family.
    void setSteps(std::vector<Steps> steps) { m_steps = std::move(steps); }

    /// @name What a figure fills in
    /// The step that begins, given a random one: for steps that follow a rule of their own.
    virtual int chooseStep(int /*anim*/, int /*family*/, int random) { return random; }
    /// Sets out for the step's targets.
    virtual void setupNextStepForAnimAndFamily(int /*anim*/, int /*family*/, int /*step*/) { }
    /// For steps that differ from others of their family.
    virtual float beatsForStep(int step, int anim, int family) const;
    virtual void endOfAnimation(int /*anim*/, int /*family*/) { }
    /// The music stopped or began: running steps end at once, and every trigger has an event. The silence before the
    /// first music doesn't count: a figure that rests in silence shows till then how it moves.
    virtual void onSilenceChanged(bool /*isSilent*/) { }

    /// How far the cell's step has come, 0 to 1; 0 while none runs.
    float stepProgress(int anim, int family) const { return m_timers.gradientForAnimAndFamily(anim, family); }
    bool isStepRunning(int anim, int family) const { return !m_timers.isAnimAvailable(anim, family); }
    bool isSilent() const { return m_events.silent; }
    /// 0 with music, 1 in silence, and on its way between them for a moment.
    float calm() const { return m_calm; }

    /// Seconds, shortened by a margin that lets a step end before the beat that starts the next one.
    float durationForOneBeat(float margin = 0.0000005f) const;
    /// Radians a frame that make so many turns in so many beats at 30 frames a second.
    float speedForTurns(float turns, float beats, float margin = 0) const;

    bool m_restsInSilence = false; ///< no step moves on or begins until the music is back

private:
    friend class zqStepFollower;
    void nextAnimation(int anim, int family);
    void updateAnimFamilyTimerWithSystemChannel(int anim, int family, zqSoundEventUtil::System system, int channel);

    std::vector<Trigger> m_triggers; ///< each has the channel of its index
    std::vector<Steps> m_steps; ///< by family
    std::vector<zqStepFollower*> m_followers;
    zqSoundEventUtil m_events;
    bool m_isPause = false; ///< silence after music, also if that played while another figure was on show
    float m_calm = 1;
    zqAnimTimerUtil m_timers;
};

/// Values that go with the steps of a figure, one record or several; see `zqGliding`.
class zqStepFollower
{
public:
    zqStepFollower(const zqStepFollower&) = delete;
    zqStepFollower& operator=(const zqStepFollower&) = delete;

protected:
    explicit zqStepFollower(zqVantrelVisualizer* figure);
    virtual ~zqStepFollower() = default;

    /// The animation that a record follows: its own where that has triggers, else the first.
    int animOf(int record, int family) const;
    float progressOf(int record, int family) const;

private:
    friend class zqVantrelVisualizer;
    virtual void finishStep(int anim, int family) = 0;

    zqVantrelVisualizer* m_figure;
};
