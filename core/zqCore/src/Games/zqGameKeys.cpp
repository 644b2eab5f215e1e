#include "zqGameKeys.h"

#include <algorithm>

static constexpr float StickPush = 0.4f; ///< from here on the stick presses an arrow key
static constexpr float StickRest = 0.2f; ///< a way begins here
static constexpr float StickBack = 0.3f; ///< from here on it lets go
static constexpr size_t MostPresses = 16; ///< that a game may leave untaken
static constexpr float RepeatTolerance = 1e-3f; ///< seconds

template <class Keys> static auto find(Keys& keys, int key) -> decltype(keys.data())
{
    const auto found = std::find_if(keys.begin(), keys.end(), [key](const auto& k) { return k.key == key; });
    return found == keys.end() ? nullptr : &*found;
}

bool zqGameKeys::isHeld(Qt::Key key) const
{
    const Key* found = find(m_keys, key);
    return found && (found->isPressed || found->isTapped || found->isPushed);
}

bool zqGameKeys::take(Qt::Key key)
{
    const auto press = std::find(m_presses.begin(), m_presses.end(), int(key));
    if (press == m_presses.end())
        return false;
    m_presses.erase(press);
    return true;
}

int zqGameKeys::takeNext()
{
    if (m_presses.empty())
        return 0;
    const int key = m_presses.front();
    m_presses.erase(m_presses.begin());
    return key;
}

bool zqGameKeys::repeats(Qt::Key key, float seconds, float firstSeconds)
{
    if (!isHeld(key))
        return false;
    Key& held = *find(m_keys, key);
    if (held.untilRepeat > RepeatTolerance)
        return false;
    held.untilRepeat += held.hasRepeated || firstSeconds <= 0 ? seconds : firstSeconds;
    held.hasRepeated = true;
    return true;
}

float zqGameKeys::axis(Qt::Key negative, Qt::Key positive, float stick) const
{
    for (auto key = m_keys.rbegin(); key != m_keys.rend(); ++key)
        if ((key->key == negative || key->key == positive) && (key->isPressed || key->isTapped))
            return key->key == positive ? 1 : -1;
    return stick;
}

float zqGameKeys::x() const
{
    return axis(Qt::Key_Left, Qt::Key_Right, m_stickX);
}

float zqGameKeys::y() const
{
    return axis(Qt::Key_Down, Qt::Key_Up, m_stickY);
}

static float signOf(float stick)
{
    return stick >= StickRest ? 1 : stick < -StickRest ? -1 : 0;
}

zqVec2 zqGameKeys::way() const
{
    return {signOf(x()), signOf(y())};
}

/// A new press, by hand or by stick.
zqGameKeys::Key& zqGameKeys::begin(int key)
{
    Key begun{key};
    if (const Key* before = find(m_keys, key)) {
        begun.isPressed = before->isPressed;
        begun.isPushed = before->isPushed;
        m_keys.erase(m_keys.begin() + (before - m_keys.data()));
    }
    m_keys.push_back(begun);
    if (m_presses.size() == MostPresses)
        m_presses.erase(m_presses.begin());
    m_presses.push_back(key);
    return m_keys.back();
}

void zqGameKeys::press(int key, bool pressed)
{
    if (pressed) {
        Key& begun = begin(key);
        begun.isPressed = begun.isTapped = true;
    } else if (Key* held = find(m_keys, key)) {
        held->isPressed = false;
    }
}

void zqGameKeys::push(int key, float way)
{
    Key* before = find(m_keys, key);
    const bool wasPushed = before && before->isPushed;
    const bool isPushed = way > (wasPushed ? StickBack : StickPush);
    if (isPushed && !wasPushed)
        begin(key).isPushed = true;
    else if (before)
        before->isPushed = isPushed;
}

void zqGameKeys::moveStickX(float value)
{
    m_stickX = value;
    push(Qt::Key_Left, -value);
    push(Qt::Key_Right, value);
}

void zqGameKeys::moveStickY(float value)
{
    m_stickY = value;
    push(Qt::Key_Down, -value);
    push(Qt::Key_Up, value);
}

void zqGameKeys::endStep(float seconds)
{
    for (Key& key : m_keys) {
        key.isTapped = false;
        key.untilRepeat = std::max(key.untilRepeat, 0.0f) - seconds;
    }
}

void zqGameKeys::dropPresses()
{
    m_presses.clear();
    for (Key& key : m_keys)
        key.isTapped = false;
}
