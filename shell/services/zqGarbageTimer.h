#pragma once

#include <QDeadlineTimer>
#include <QTimer>

class QJSEngine;

/// Has the QML engine collect its garbage in a lull. Left to itself it does so where most garbage is made, in the
/// middle of a change of page, and the two together hold the window for too long.
class zqGarbageTimer : public QObject
{
public:
    /// Lives as long as the engine.
    explicit zqGarbageTimer(QJSEngine* engine);

    /// The window has changed, which left garbage: it is collected soon, unless that was done lately.
    void schedule();

private:
    void collectIfIdle();

    QJSEngine* m_engine;
    QTimer m_timer;
    QDeadlineTimer m_onTime; ///< a timer that comes later than this has waited for other work
    QDeadlineTimer m_rest; ///< after a collection
};
