#include "zqKeyRepeats.h"

#include <QCoreApplication>
#include <QKeyEvent>

/// Shortcuts that are no steps: the laser's, which need another key beside Escape, and that of the full screen.
static bool isSwitch(const QKeyEvent* press)
{
    return press->key() == Qt::Key_F11 || (press->key() == Qt::Key_Escape && press->modifiers() != Qt::NoModifier);
}

static void sendMarked(QObject* window, const QKeyEvent* press)
{
    QKeyEvent repeat(QEvent::KeyPress, press->key(), press->modifiers(), press->nativeScanCode(),
        press->nativeVirtualKey(), press->nativeModifiers(), press->text(), true, ushort(press->count()));
    repeat.setTimestamp(press->timestamp());
    QCoreApplication::sendEvent(window, &repeat);
}

bool zqKeyRepeats::eventFilter(QObject* window, QEvent* event)
{
    const auto* key = static_cast<QKeyEvent*>(event);
    switch (event->type()) {
    case QEvent::KeyRelease:
        m_releasedKey = key->key();
        m_releasedAt = key->timestamp();
        return false;
    case QEvent::ShortcutOverride:
        if (!isSwitch(key) || !isUnmarkedRepeat(key))
            return false;
        event->accept(); // no shortcut for this one
        return true;
    case QEvent::KeyPress:
        if (!isUnmarkedRepeat(key))
            return false;
        sendMarked(window, key);
        return true;
    default:
        return false;
    }
}

bool zqKeyRepeats::isUnmarkedRepeat(const QKeyEvent* press) const
{
    return !press->isAutoRepeat() && press->key() == m_releasedKey && press->timestamp() != 0
        && press->timestamp() == m_releasedAt;
}
