#pragma once

#include <QObject>
#include <QThread>

#include <atomic>

class zqBufferManager;
class zqFrameBuffer;
class zqVisualizationTask;

/// Owner of the task thread. The buffers' calls for frames are queued to it; nobody blocks here: each frame buffer
/// waits by itself for `zqFrameBuffer::commit`, and never for long.
class zqTaskManager : public QObject
{
    Q_OBJECT
public:
    explicit zqTaskManager(zqBufferManager* buffers, QObject* parent = nullptr);
    ~zqTaskManager() override;

    /// Moves the task to the thread, loads and starts it.
    bool run(zqVisualizationTask* task);
    /// Joins the thread. Later requests do nothing.
    void stop();
    QThread* thread() { return &m_thread; }

private:
    /// From a data thread: queues `zqVisualizationTask::fillBuffer`.
    void requestFrame(zqFrameBuffer* buffer);

    QThread m_thread;
    std::atomic<zqVisualizationTask*> m_task {nullptr};
    std::atomic<bool> m_isStopping {false};
};
