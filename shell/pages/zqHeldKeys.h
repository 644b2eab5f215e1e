#pragma once

#include <QObject>
#include <QPoint>

#include <vector>

class QKeyEvent;
class zqAbstractApp;

/// Which of a page's keys are down. The page hands it the events of its `handleKeyPress` and `handleKeyRelease`.
/// Releases that never reach the page are made up for: all keys are let go when the page starts or stops, when the
/// window loses the focus, and when a text field or a pop-up takes the keys. Whoever holds one on is not heard until he
/// presses it anew: its repeats would whirl through the effects and figures of the next page.
class zqHeldKeys : public QObject
{
    Q_OBJECT
public:
    explicit zqHeldKeys(zqAbstractApp* page);

    /// The repeats of a held key count as held, and announce nothing.
    bool press(const QKeyEvent* event);
    /// False when the key was not held.
    bool release(const QKeyEvent* event);

    /// A `Qt::Key`.
    bool isHeld(int key) const;
    /// Of the arrow keys: x is 1 to the right, y is 1 up, opposite keys cancel out.
    QPoint direction() const;

    /// While a game pauses, what is held stays so, but its repeats reach nobody: they would run through the list of
    /// games.
    void setPaused(bool isPaused);

public slots:
    void letAllGo();

signals:
    void pressed(int key);
    void released(int key);

private:
    bool eventFilter(QObject* watched, QEvent* event) override;
    void onKeyInputDisabled(bool isDisabled);

    struct Key
    {
        int key; ///< `Qt::Key` at the press; another one at the release when Shift came or went
        quint32 scanCode; ///< 0 when the system gives none
        ulong releasedAt; ///< time of a release that may belong to a repeat, 0 while the key is down
    };
    void letGo(std::vector<Key>::iterator held);
    void hearAllKeys();

    std::vector<Key> m_keys;
    std::vector<Key> m_silencedKeys; ///< let go, but maybe still down
    bool m_isPaused = false;
};
