#pragma once

#include <QObject>

class QKeyEvent;

/// Marks the repeats of a held key: the laser would go on and off by itself while its key is held. Filters a window.
class zqKeyRepeats : public QObject
{
    Q_OBJECT
public:
    using QObject::QObject;

    /// X11 sends a release before every repeated press, both with the same time, and Qt recognises only some of them.
    /// `releasedAt` is the time of the key's last release, 0 for none.
    static bool isRepeat(const QKeyEvent* press, ulong releasedAt);

    bool eventFilter(QObject* window, QEvent* event) override;

private:
    /// True for a repeat that would switch the same thing again.
    bool keepFromShortcuts(QKeyEvent* press);
    bool isUnmarkedRepeat(const QKeyEvent* press) const;
    bool isSwitch(const QKeyEvent* repeat) const;

    int m_releasedKey = 0; ///< a `Qt::Key`
    ulong m_releasedAt = 0; ///< milliseconds; 0 where the system gives none
    bool m_hasBegunAlone = false; ///< the key that is held, without Shift and the like
};
