#include "zqHeldKeys.h"

#include "zqAbstractApp.h"
#include "zqKeyRepeats.h"
#include "zqQmlContextObject.h"
#include "zqService.h"

#include <QGuiApplication>
#include <QKeyEvent>
#include <QTimer>
#include <QWindow>

#include <algorithm>

static constexpr int RepeatedPressMs = 15; ///< that a repeated press may come after its release

zqHeldKeys::zqHeldKeys(zqAbstractApp* page)
    : QObject(page)
{
    connect(page, &zqAbstractApp::isActiveChanged, this, &zqHeldKeys::letAllGo);
    if (const auto* program = qobject_cast<QGuiApplication*>(QCoreApplication::instance()))
        connect(program, &QGuiApplication::focusWindowChanged, this, &zqHeldKeys::letAllGo);
}

static auto sameKey(const QKeyEvent* event)
{
    return [key = event->key(), scanCode = event->nativeScanCode()](const auto& held) {
        return scanCode && held.scanCode ? held.scanCode == scanCode : held.key == key;
    };
}

bool zqHeldKeys::press(const QKeyEvent* event)
{
    const auto held = std::find_if(m_keys.begin(), m_keys.end(), sameKey(event));
    if (held != m_keys.end()) {
        const bool isNewPress = held->releasedAt != 0 && !zqKeyRepeats::isRepeat(event, held->releasedAt);
        held->releasedAt = 0;
        if (!isNewPress)
            return true;
        letGo(held);
    }
    // A key that was let go while it is still down keeps repeating.
    if (event->isAutoRepeat())
        return false;
    // The window's context comes after the pages.
    if (const auto* context = findService<zqQmlContextObject>())
        connect(context, &zqQmlContextObject::disableKeyInputChanged, this, &zqHeldKeys::onKeyInputDisabled,
            Qt::UniqueConnection);
    m_keys.push_back({event->key(), event->nativeScanCode(), 0});
    emit pressed(event->key());
    return true;
}

bool zqHeldKeys::release(const QKeyEvent* event)
{
    const auto held = std::find_if(m_keys.begin(), m_keys.end(), sameKey(event));
    if (held == m_keys.end())
        return false;
    // A repeated press may still be on its way.
    if (event->isAutoRepeat())
        return true;
    if (event->timestamp() == 0) {
        letGo(held);
        return true;
    }
    held->releasedAt = event->timestamp();
    QTimer::singleShot(RepeatedPressMs, Qt::PreciseTimer, this, [this, time = event->timestamp()] {
        const auto isReleased = [time](const Key& key) {
            return key.releasedAt == time;
        };
        if (const auto key = std::find_if(m_keys.begin(), m_keys.end(), isReleased); key != m_keys.end())
            letGo(key);
    });
    return true;
}

void zqHeldKeys::letGo(std::vector<Key>::iterator held)
{
    const int key = held->key;
    m_keys.erase(held);
    emit released(key);
}

bool zqHeldKeys::isHeld(int key) const
{
    return std::any_of(m_keys.begin(), m_keys.end(), [=](const Key& held) { return held.key == key; });
}

QPoint zqHeldKeys::direction() const
{
    return {isHeld(Qt::Key_Right) - isHeld(Qt::Key_Left), isHeld(Qt::Key_Up) - isHeld(Qt::Key_Down)};
}

void zqHeldKeys::onKeyInputDisabled(bool isDisabled)
{
    if (isDisabled)
        letAllGo();
}

void zqHeldKeys::letAllGo()
{
    const std::vector<Key> keys = std::exchange(m_keys, {});
    if (keys.empty())
        return;
    m_silencedKeys.insert(m_silencedKeys.end(), keys.begin(), keys.end());
    hearAllKeys();
    for (const Key& held : keys)
        emit released(held.key);
}

void zqHeldKeys::setPaused(bool isPaused)
{
    m_isPaused = isPaused;
    if (isPaused && !m_keys.empty())
        hearAllKeys();
}

/// Before anybody else does, the window's shortcuts included.
void zqHeldKeys::hearAllKeys()
{
    if (auto* program = QCoreApplication::instance())
        program->installEventFilter(this);
}

bool zqHeldKeys::eventFilter(QObject*, QEvent* event)
{
    const bool isPress = event->type() == QEvent::ShortcutOverride || event->type() == QEvent::KeyPress;
    if (!isPress && event->type() != QEvent::KeyRelease)
        return false;
    const auto* key = static_cast<QKeyEvent*>(event);
    const auto held = std::find_if(m_keys.begin(), m_keys.end(), sameKey(key));
    if (held != m_keys.end()) {
        if (!m_isPaused || !isPress || !zqKeyRepeats::isRepeat(key, held->releasedAt))
            return false;
        if (event->type() == QEvent::KeyPress)
            held->releasedAt = 0;
        event->accept();
        return true;
    }
    const auto silenced = std::find_if(m_silencedKeys.begin(), m_silencedKeys.end(), sameKey(key));
    if (silenced == m_silencedKeys.end())
        return false;
    if (!isPress) {
        silenced->releasedAt = key->timestamp();
        return false;
    }
    const bool isRepeat = zqKeyRepeats::isRepeat(key, silenced->releasedAt);
    if (isRepeat)
        event->accept();
    else
        m_silencedKeys.erase(silenced);
    return isRepeat;
}
