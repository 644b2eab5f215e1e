#include "zqHeldKeys.h"

#include "zqAbstractApp.h"
#include "zqQmlContextObject.h"
#include "zqService.h"

#include <QGuiApplication>
#include <QKeyEvent>
#include <QWindow>

#include <algorithm>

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
    if (std::any_of(m_keys.begin(), m_keys.end(), sameKey(event)))
        return true;
    // A key that was let go while it is still down keeps repeating.
    if (event->isAutoRepeat())
        return false;
    // The window's context comes after the pages.
    if (const auto* context = findService(&zqAppCore::qmlContextObject))
        connect(context, &zqQmlContextObject::disableKeyInputChanged, this, &zqHeldKeys::onKeyInputDisabled,
            Qt::UniqueConnection);
    m_keys.push_back({event->key(), event->nativeScanCode()});
    emit pressed(event->key());
    return true;
}

bool zqHeldKeys::release(const QKeyEvent* event)
{
    const auto held = std::find_if(m_keys.begin(), m_keys.end(), sameKey(event));
    if (held == m_keys.end())
        return false;
    // X11 sends a release before every repeated press.
    if (event->isAutoRepeat())
        return true;
    const int key = held->key;
    m_keys.erase(held);
    emit released(key);
    return true;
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
    for (const Key& held : keys)
        emit released(held.key);
}
