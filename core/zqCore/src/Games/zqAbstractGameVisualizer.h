#pragma once

#include "zqGameEffects.h"
#include "zqGameLabel.h"
#include "zqGameState.h"
#include "zqGameTimer.h"
#include "zqRainbow.h"
#include "zqSoundEffects.h"
#include "zqVisualizer.h"

#include <QRecursiveMutex>

#include <atomic>
#include <memory>
#include <vector>

/// Base of every game's engine: play states, the state lock, sounds, effects, message and countdown.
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
    static constexpr int GAME_DEFAULT_RESET_TIME = 3; ///< seconds to get ready before play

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
    /// Playing, and neither over nor held up.
    virtual bool isInPlay() const;
    virtual void setSoundEnabled(bool enabled);
    bool isSoundEnabled() const { return m_soundEffects.isSoundEnabled(); }
    /// 0 to 100.
    void setSoundLevel(int level);

    void onShouldStart() override;
    void onShouldStop() override;
    /// Advances and draws effects and message and counts the play time, for engines that call it.
    void draw() override;

    /// @name What an engine fills in
    /// One of the game's keys, unless it has a function of its own.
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
    /// The countdown reached a new number, its start and 0 included.
    virtual void onCountdown(int /*seconds*/) { }

signals:
    void stateChanged(zqGameState state);
    void playingStateChanged(zqPlayingState state);

protected:
    /// The game is lost or won; it stays Playing until it is toggled or reset.
    void setGameOver();

    /// Registers a sound of the resource folder, as in "memory/redButton".
    void addSound(int id, const QString& name);

    /// A centred text; 0 seconds show it until the next message.
    void showMessage(const QString& text, float seconds);
    void clearMessage();
    bool hasMessage() const { return !m_message.getText().isEmpty(); }

    /// For the bases of engines: called like the hooks, before them.
    virtual void onStateChange(zqGameState /*next*/) { }

    /// @name Effects, drawn by the base `draw`
    /// Points that fly off to all sides, up to `speed` a second, and fade within `seconds`; each takes any of the
    /// colours.
    void addSparks(const zqVec2& position, int count, float speed, float seconds,
        const std::vector<unsigned>& colors = zqRainbow::Colors);
    void addExplosion(const zqVec2& position, unsigned color, float radius);
    void addFireworks(const zqVec2& position, int count);
    void addSparkle(const zqVec2& position);
    void addSmoke(const zqVec2& position);

    /// Counts down to the start of play, a number a second. From any thread.
    void startCountdown(int seconds = GAME_DEFAULT_RESET_TIME);
    /// Stops at the number reached.
    void stopCountdown();
    /// Seconds until play starts, 0 when it may.
    int countdown() const { return m_countdown; }

    zqSoundEffects m_soundEffects;
    float m_playTime = 0; ///< seconds spent Playing, as far as the base `draw` counted them
    zqGameTimer m_countdownTimer;

private:
    void startAnew();
    void setState(zqGameState state);
    void setPlayingState(zqPlayingState state);
    void pauseMatch();
    void stepCountdown();
    void addEffect(std::unique_ptr<zqGameObject> effect);
    void drawEffects(float seconds);
    void drawMessage(float seconds);

    struct Change
    {
        bool isPlayingState;
        int value;
    };

    QRecursiveMutex m_stateMutex;
    int m_lockDepth = 0;
    std::vector<Change> m_unsentChanges;
    std::atomic<zqGameState> m_state{zqGameState::Ready};
    std::atomic<zqPlayingState> m_playingState{zqPlayingState::InGame};

    std::vector<std::unique_ptr<zqGameObject>> m_effects;
    zqGameLabel m_message;
    float m_messageSeconds = 0;

    std::atomic<int> m_countdown{0};
};
