#include "zqKeyRepeats.h"

#include <QCoreApplication>
#include <QKeyEvent>

bool zqKeyRepeats::isRepeat(const QKeyEvent* press, ulong releasedAt)
{
    return press->isAutoRepeat() || (releasedAt != 0 && releasedAt == press->timestamp());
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
    switch (event->type()) {
    case QEvent::KeyRelease:
        m_releasedKey = static_cast<QKeyEvent*>(event)->key();
        m_releasedAt = static_cast<QKeyEvent*>(event)->timestamp();
        return false;
    case QEvent::ShortcutOverride:
        return keepFromShortcuts(static_cast<QKeyEvent*>(event));
    case QEvent::KeyPress:
        if (!isUnmarkedRepeat(static_cast<QKeyEvent*>(event)))
            return false;
        sendMarked(window, static_cast<QKeyEvent*>(event));
        return true;
    default:
        return false;
    }
}

bool zqKeyRepeats::keepFromShortcuts(QKeyEvent* press)
{
    const bool isRepeat = isUnmarkedRepeat(press);
    if (!press->isAutoRepeat() && !isRepeat)
        m_hasBegunAlone = press->modifiers() == Qt::NoModifier;
    if (!isRepeat || !isSwitch(press))
        return false;
    press->accept();
    return true;
}

/// Shortcuts that are no steps: those of the full screen, the laser's, and those that take something away. Only what
/// Escape brought together with another key ends when that one is let go.
bool zqKeyRepeats::isSwitch(const QKeyEvent* repeat) const
{
    const int key = repeat->key();
    return key == Qt::Key_F11 || key == Qt::Key_Delete || key == Qt::Key_Backspace
        || (key == Qt::Key_Escape && (m_hasBegunAlone || repeat->modifiers() != Qt::NoModifier));
}

bool zqKeyRepeats::isUnmarkedRepeat(const QKeyEvent* press) const
{
    return !press->isAutoRepeat() && press->key() == m_releasedKey && isRepeat(press, m_releasedAt);
}
