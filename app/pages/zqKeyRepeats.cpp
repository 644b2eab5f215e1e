#include "zqKeyRepeats.h"

#include <QCoreApplication>
#include <QKeyEvent>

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
        if (!key->isAutoRepeat() && !isUnmarkedRepeat(key))
            m_hasBegunAlone = key->modifiers() == Qt::NoModifier;
        if (!isUnmarkedRepeat(key) || !isSwitch(key))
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

/// Shortcuts that are no steps: those of the full screen, and the laser's. Only what Escape brought together with
/// another key ends when that one is let go.
bool zqKeyRepeats::isSwitch(const QKeyEvent* repeat) const
{
    return repeat->key() == Qt::Key_F11
        || (repeat->key() == Qt::Key_Escape && (m_hasBegunAlone || repeat->modifiers() != Qt::NoModifier));
}

bool zqKeyRepeats::isUnmarkedRepeat(const QKeyEvent* press) const
{
    return !press->isAutoRepeat() && press->key() == m_releasedKey && press->timestamp() != 0
        && press->timestamp() == m_releasedAt;
}
