#include "zqGameKeys.h"

#include <algorithm>
#include <cmath>

static constexpr float StickRest = 0.2f; ///< a way begins here
static constexpr float StickBack = 0.1f; ///< that the stick comes back before it lets a key go
static constexpr float AxisLead = 1.1f; ///< of four ways: by which the other axis has to be stronger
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
    const auto press = std::find_if(m_presses.begin(), m_presses.end(), [key](const Press& p) { return p.key == key; });
    if (press == m_presses.end())
        return false;
    m_presses.erase(press);
    return true;
}

bool zqGameKeys::takeKey(Qt::Key key)
{
    const auto isPush = [key](const Press& press) {
        return press.key == key && press.isPush;
    };
    m_presses.erase(std::remove_if(m_presses.begin(), m_presses.end(), isPush), m_presses.end());
    return take(key);
}

int zqGameKeys::takeNext()
{
    if (m_presses.empty())
        return 0;
    const int key = m_presses.front().key;
    m_presses.erase(m_presses.begin());
    return key;
}

int zqGameKeys::takeNextKey()
{
    const auto isPush = [](const Press& press) {
        return press.isPush;
    };
    m_presses.erase(std::remove_if(m_presses.begin(), m_presses.end(), isPush), m_presses.end());
    return takeNext();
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
    const auto isDown = [this](Qt::Key wanted) {
        const Key* key = find(m_keys, wanted);
        return key && (key->isPressed || key->isTapped);
    };
    const bool isBack = isDown(negative);
    const bool isForth = isDown(positive);
    return isBack == isForth ? stick : isForth ? 1 : -1;
}

float zqGameKeys::x(float stickSpeed) const
{
    return axis(Qt::Key_Left, Qt::Key_Right, m_stick.x * stickSpeed);
}

float zqGameKeys::y(float stickSpeed) const
{
    return axis(Qt::Key_Down, Qt::Key_Up, m_stick.y * stickSpeed);
}

static float signOf(float stick)
{
    return stick >= StickRest ? 1 : stick < -StickRest ? -1 : 0;
}

zqVec2 zqGameKeys::way() const
{
    return {signOf(x()), signOf(y())};
}

zqVec2 zqGameKeys::latestWay() const
{
    zqVec2 latest = way();
    for (const Key& key : m_keys) {
        if (!key.isPressed && !key.isTapped)
            continue;
        if (key.key == Qt::Key_Left || key.key == Qt::Key_Right)
            latest.x = key.key == Qt::Key_Right ? 1 : -1;
        else if (key.key == Qt::Key_Up || key.key == Qt::Key_Down)
            latest.y = key.key == Qt::Key_Up ? 1 : -1;
    }
    return latest;
}

/// A new press, by hand or by stick.
zqGameKeys::Key& zqGameKeys::begin(int key, bool isPush)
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
    m_presses.push_back({key, isPush});
    return m_keys.back();
}

void zqGameKeys::press(int key, bool pressed)
{
    if (pressed) {
        Key& begun = begin(key, false);
        begun.isPressed = begun.isTapped = true;
    } else if (Key* held = find(m_keys, key)) {
        held->isPressed = false;
    }
}

void zqGameKeys::push(int key, float way, float far)
{
    Key* before = find(m_keys, key);
    const bool wasPushed = before && before->isPushed;
    const bool isPushed = way > (wasPushed ? far - StickBack : far);
    if (isPushed && !wasPushed)
        begin(key, true).isPushed = true;
    else if (before)
        before->isPushed = isPushed;
}

void zqGameKeys::pushKeys()
{
    zqVec2 stick = m_stick;
    if (m_hasFourWays) {
        m_isAcross = std::abs(stick.x) * (m_isAcross ? AxisLead : 1 / AxisLead) >= std::abs(stick.y);
        (m_isAcross ? stick.y : stick.x) = 0;
    }
    push(Qt::Key_Left, -stick.x, m_stickPush.x);
    push(Qt::Key_Right, stick.x, m_stickPush.x);
    push(Qt::Key_Down, -stick.y, m_stickPush.y);
    push(Qt::Key_Up, stick.y, m_stickPush.y);
}

/// A y mostly follows at once, and only both tell the way. Without one, the next step or the next x sees this one.
void zqGameKeys::moveStickX(float value)
{
    pushKeys();
    m_stick.x = value;
}

void zqGameKeys::moveStickY(float value)
{
    m_stick.y = value;
    pushKeys();
}

void zqGameKeys::endStep(float seconds)
{
    for (Key& key : m_keys) {
        key.isTapped = false;
        key.untilRepeat = std::max(key.untilRepeat, 0.0f) - seconds;
    }
}

static bool isArrow(int key)
{
    return key >= Qt::Key_Left && key <= Qt::Key_Down;
}

std::vector<zqGameKeys::Press> zqGameKeys::waitingPresses() const
{
    std::vector<Press> waiting;
    const auto addLast = [&](const auto& isWanted) {
        const auto last = std::find_if(m_presses.rbegin(), m_presses.rend(), isWanted);
        if (last != m_presses.rend())
            waiting.push_back(*last);
    };
    if (m_doTurnsWait)
        addLast([](const Press& press) { return isArrow(press.key); });
    if (m_doHeldKeysWait)
        for (const Key& key : m_keys)
            if (key.isPressed || key.isPushed)
                addLast([&key](const Press& press) { return press.key == key.key; });
    return waiting;
}

void zqGameKeys::dropPresses()
{
    pushKeys();
    const std::vector<Press> waiting = waitingPresses();
    dropAllPresses();
    m_presses = waiting;
}

void zqGameKeys::dropAllPresses()
{
    m_presses.clear();
    for (Key& key : m_keys)
        key.isTapped = false;
}
