#pragma once

#include "zqVec2.h"

#include <Qt>

#include <vector>

/// What the player presses and holds, as the rules see it in each step. The left stick counts as arrow keys.
class zqGameKeys
{
public:
    /// @name What a game may choose at its start
    /// The stick presses one arrow key at a time, that of its stronger axis. Not where diagonals are of use.
    void setFourWays() { m_hasFourWays = true; }
    /// How far the stick is pushed when it presses an arrow key; up and down may have a distance of their own.
    void setStickPush(float push) { setStickPush(push, push); }
    void setStickPush(float sideways, float upAndDown) { m_stickPush = {sideways, upAndDown}; }
    /// The last arrow key that is pressed behind a text or in a countdown counts when play goes on.
    void setTurnsWait() { m_doTurnsWait = true; }
    /// So do all keys that are pressed there and still held.
    void setHeldKeysWait() { m_doHeldKeysWait = true; }

    /// A tap counts for one step, however short it is.
    bool isHeld(Qt::Key key) const;
    /// True once for each press, also when asked later.
    bool take(Qt::Key key);
    /// The same for an arrow key that the stick doesn't press.
    bool takeKey(Qt::Key key);
    /// The oldest press that nobody has taken; 0 without one.
    int takeNext();
    /// The same where any key will do: a stick is none, for it is hardly ever still.
    int takeNextKey();
    /// True at once for each press and then every so many seconds, while the key is held. The first repetition may come
    /// at a time of its own.
    bool repeats(Qt::Key key, float seconds, float firstSeconds = 0);

    /// -1 to 1, right and up positive. Two opposite keys cancel each other out. Without a key the stick counts, which
    /// may be faster or slower than one.
    float x(float stickSpeed = 1) const;
    float y(float stickSpeed = 1) const;
    /// x for what turns: a stick turns it half as fast as a key, for finer steering.
    float turn() const { return x(0.5f); }
    /// x and y as -1, 0 or 1 each, for those who know one speed: a stick that is hardly pushed stands still.
    zqVec2 way() const;
    /// The same for those who turn round at once: of two opposite keys the later one counts.
    zqVec2 latestWay() const;
    /// The right stick; (0, 0) in its middle.
    const zqVec2& aim() const { return m_aim; }

    /// @name For the engine that reads them
    void press(int key, bool pressed);
    void moveStickX(float value);
    void moveStickY(float value);
    void setAim(const zqVec2& aim) { m_aim = aim; }
    void beginStep() { pushKeys(); }
    /// A step of the rules has seen the keys.
    void endStep(float seconds);
    /// Forgets presses that came outside play, but for those that wait; what is held stays so.
    void dropPresses();
    /// Those, too.
    void dropAllPresses();

private:
    struct Key
    {
        int key;
        bool isPressed = false;
        bool isTapped = false; ///< since the last step
        bool isPushed = false; ///< by the stick
        bool hasRepeated = false;
        float untilRepeat = 0; ///< seconds
    };

    struct Press
    {
        int key;
        bool isPush; ///< by the stick
    };

    Key& begin(int key, bool isPush);
    std::vector<Press> waitingPresses() const;
    void pushKeys();
    void push(int key, float way, float far);
    float axis(Qt::Key negative, Qt::Key positive, float stick) const;

    std::vector<Key> m_keys; ///< the one pressed last comes last
    std::vector<Press> m_presses; ///< not yet taken, the oldest first
    zqVec2 m_stick;
    zqVec2 m_aim;
    bool m_isAcross = true; ///< of four ways, the stick's last one was left or right
    bool m_hasFourWays = false;
    bool m_doTurnsWait = false;
    bool m_doHeldKeysWait = false;
    zqVec2 m_stickPush{0.4f, 0.4f};
};
