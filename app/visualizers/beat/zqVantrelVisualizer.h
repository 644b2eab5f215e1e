#pragma once

#include "zqAnimTimerUtil.h"
#include "zqSoundEventUtil.h"
#include "zqVisualizer.h"

#include <vector>

/// Base of figures that change in steps on the beat. A figure has animations (its rings, its lines) and families of
/// steps (its colours, its sizes, its turns); a cell is one family of one animation. A sound event starts a random
/// step in its cell: the figure chooses new targets and glides there with `stepProgress`, and at the step's end the
/// targets become its current values.
class zqVantrelVisualizer : public zqVisualizer
{
public:
    zqVantrelVisualizer();

    /// Draws by the renderer's standard; a figure that needs another way chooses it after this.
    void onShouldStart() override;
    /// Hears the events, moves the running steps on and starts new ones.
    void onUpdate(zqSoundData* soundData, float seconds) override;

protected:
    /// The cell that steps to an event. Several triggers may share a cell.
    struct Trigger
    {
        int anim = 0;
        int family = 0;
        int drop = 1; ///< takes one event of so many
        zqSoundEventUtil::System system = zqSoundEventUtil::VantrelBeatB;
        float sensibility = 0; ///< the level that counts as an event of the music reactor
    };
    /// For the constructor. Every start begins with all cells free.
    void setTriggers(std::vector<Trigger> triggers) { m_triggers = std::move(triggers); }

    /// @name What a figure fills in
    /// The number of different steps, 0 for none.
    virtual int maxStepForFamily(int /*family*/) const { return 0; }
    virtual void setupNextStepForAnimAndFamily(int /*anim*/, int /*family*/, int /*step*/) { }
    /// Seconds.
    virtual float durationForStep(int /*step*/, int /*anim*/, int /*family*/) const { return 0; }
    virtual void endOfAnimation(int /*anim*/, int /*family*/) { }
    /// Starts a random step in a free cell.
    virtual void nextAnimation(int anim, int family);
    /// The music stopped or began: running steps end at once, and every trigger has an event.
    virtual void onSilenceChanged(bool /*isSilent*/) { }

    /// How far the cell's step has come, 0 to 1; 0 while none runs.
    float stepProgress(int anim, int family) const { return m_timers.gradientForAnimAndFamily(anim, family); }
    bool isStepRunning(int anim, int family) const { return !m_timers.isAnimAvailable(anim, family); }
    bool isSilent() const { return m_events.silent; }

    /// Seconds, shortened by a margin that lets a step end before the beat that starts the next one.
    float durationForOneBeat(float margin = 0.0000005f) const;
    /// Radians a frame that make so many turns in so many beats at 30 frames a second.
    float speedForTurns(float turns, float beats, float margin = 0) const;
    /// Whether there is room for a dense figure.
    bool is30k() const { return m_rate == 0 || m_rate == 30000; }
    /// Keeps the beam from dwelling at each of the many vertices that make a curve: that would dot the line and make
    /// the frame long. Call it after choosing how to draw.
    void smoothCurves();

    bool m_restsInSilence = false; ///< no step moves on or begins until the music is back

private:
    void updateAnimFamilyTimerWithSystemChannel(int anim, int family, zqSoundEventUtil::System system, int channel);

    std::vector<Trigger> m_triggers; ///< each has the channel of its index
    zqSoundEventUtil m_events;
    zqAnimTimerUtil m_timers;
};
