#pragma once

#include <QObject>
#include <QThread>

#include <atomic>

class zqBufferManager;
class zqFrameBuffer;
class zqVisualizationTask;

/// Owner of the task thread. A data thread that wants a frame waits here until it is drawn, or until the thread stops.
class zqTaskManager : public QObject
{
    Q_OBJECT
public:
    explicit zqTaskManager(zqBufferManager* buffers, QObject* parent = nullptr);
    ~zqTaskManager() override;

    /// Moves the task to the thread, loads and starts it.
    bool run(zqVisualizationTask* task);
    /// Wakes everyone who waits and joins the thread. Afterwards requests return at once, without a frame.
    void stop();
    QThread* thread() { return &m_thread; }

private:
    void requestFrame(zqFrameBuffer* buffer);

    QThread m_thread;
    std::atomic<zqVisualizationTask*> m_task {nullptr};
    std::atomic<bool> m_isStopping {false};
};
