#pragma once

#include "zqGameEffects.h"
#include "zqGameState.h"
#include "zqRainbow.h"
#include "zqSoundEffects.h"
#include "zqVisualizer.h"

#include <QRecursiveMutex>

#include <atomic>
#include <limits>
#include <memory>
#include <vector>

/// Base of every game's engine: play states, the state lock, sounds and effects.
///
/// Input comes on the main thread, `draw` on the task thread. What an engine fills in below is called with the state
/// lock held, the `onGame...` hooks before the state changes; `draw` and every entry of its own begins with
/// `const Lock lock(this);`.
///
/// Engines draw in plain laser coordinates, -1 to 1 with (0, 0) in the middle: the base has put the node there.
class zqAbstractGameVisualizer : public zqVisualizer
{
    Q_OBJECT
public:
    /// Holds the state lock; recursive. Signals wait until the last one is gone, so that their receivers may call
    /// the task.
    class Lock
    {
    public:
        explicit Lock(zqAbstractGameVisualizer* game);
        ~Lock();
        Lock(const Lock&) = delete;
        Lock& operator=(const Lock&) = delete;

    private:
        zqAbstractGameVisualizer* m_game;
    };

    zqAbstractGameVisualizer();
    ~zqAbstractGameVisualizer() override;

    zqGameState state() const { return m_state; }
    zqPlayingState playingState() const { return m_playingState; }

    /// Starts, pauses or resumes; starts anew when the game is over.
    void togglePlay();
    void reset();
    /// Playing, and not over.
    bool isMatchOn() const;
    /// The match is on, and no text holds up its rules.
    virtual bool isInPlay() const { return isMatchOn(); }
    bool isLockedByCaller() const override;
    virtual void setSoundEnabled(bool enabled);
    bool isSoundEnabled() const { return m_soundEffects.isSoundEnabled(); }

    void onShouldStart() override;
    void onShouldStop() override;
    /// Draws the effects, for engines that call it; they run out in a pause, too.
    void draw() override;

    /// @name What an engine fills in
    /// Any key, also one that the game doesn't list, unless it has a function of its own.
    virtual void pressKey(int /*key*/, bool /*pressed*/) { }
    /// Sticks of the gamepad, -1 to 1, in every state.
    virtual void moveX(double) { }
    virtual void moveY(double) { }
    virtual void moveRightX(double) { }
    virtual void moveRightY(double) { }
    virtual void setLevelIndex(int) { }

    /// Only while the engine is on show: it starts anew each time it is shown, unless it is paused.
    virtual void onGameReset() { }
    virtual void onGamePlay() { }
    virtual void onGamePause() { }
    virtual void onGameShow() { }
    virtual void onGameHide() { }

signals:
    void stateChanged(zqGameState state);
    void playingStateChanged(zqPlayingState state);

protected:
    /// The game is lost or won; it stays Playing until it is toggled or reset.
    void setGameOver();

    /// Registers a sound of the resource folder, as in "memory/redButton". What sounds often is quieter than the rest.
    void addSound(int id, const QString& name, float volume = 0.5f);

    /// For the bases of engines: called like the hooks, before them.
    virtual void onStateChange(zqGameState /*next*/) { }

    /// @name Effects, drawn by the base `draw`
    /// Points that fly off to all sides, up to `speed` a second, and fade within `seconds`; each takes any of the
    /// colours.
    void addSparks(const zqVec2& position, int count, float speed, float seconds,
        const std::vector<unsigned>& colors = zqRainbow::Colors,
        zqSparksEffect::Flight flight = zqSparksEffect::SlowingDown);
    /// For the constructor: of more sparks than these the oldest go out.
    void setMostSparks(int count) { m_mostSparks = count; }
    /// Three spinning lines that close in on a place, in these colours, before somebody appears there.
    void addArrival(const zqVec2& position, float seconds, const std::vector<unsigned>& colors);
    void addExplosion(const zqVec2& position, unsigned color, float radius);
    void addFireworks(const zqVec2& position, int count);
    void addSparkle(const zqVec2& position);
    void addSmoke(const zqVec2& position);
    /// One of the game's own.
    void addEffect(std::unique_ptr<zqGameObject> effect);
    /// For a game with a camera: called under it, the effects lie in its world.
    void drawEffects();

    zqSoundEffects m_soundEffects;

private:
    void startAnew();
    void setState(zqGameState state);
    void setPlayingState(zqPlayingState state);
    void pauseMatch();

    struct Change
    {
        bool isPlayingState;
        int value;
    };

    mutable QRecursiveMutex m_stateMutex;
    int m_lockDepth = 0;
    std::vector<Change> m_unsentChanges;
    std::atomic<zqGameState> m_state{zqGameState::Ready};
    std::atomic<zqPlayingState> m_playingState{zqPlayingState::InGame};

    std::vector<std::unique_ptr<zqGameObject>> m_effects;
    bool m_hasDrawnEffects = false; ///< in this frame
    int m_mostSparks = std::numeric_limits<int>::max();
};
