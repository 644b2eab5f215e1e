#pragma once

#include <QObject>
#include <QSocketNotifier>
#include <QThread>

#include <condition_variable>
#include <memory>
#include <mutex>
#include <vector>

class zqBufferManager;
class zqFrameBuffer;
class zqVisualizationTask;

/// Owner of the task thread: passes it the data threads' calls for frames. A call returns at once and the buffer itself
/// waits a moment for its frame, so nobody hangs on a thread that has stopped.
class zqTaskManager : public QObject
{
    Q_OBJECT
public:
    explicit zqTaskManager(zqBufferManager* buffers, QObject* parent = nullptr);
    ~zqTaskManager() override;

    /// Loads the task, moves it to the thread and starts both; false when the renderer fails.
    [[nodiscard]] bool run(zqVisualizationTask* task);
    /// Joins the thread after the frame under way. Later calls for frames do nothing.
    void stop();
    QThread* thread() { return &m_thread; }

private:
    void requestFrame(zqFrameBuffer* buffer);
    void drawFrame();
    void forgetBuffer(zqFrameBuffer* buffer);

    QThread m_thread;
    /// Counts the calls. A file, as posting an event takes memory: a data thread would wait for whoever has the heap's
    /// lock until that gets a processor, and the projectors run dry meanwhile.
    const int m_bell;
    std::unique_ptr<QSocketNotifier> m_listener; ///< on the task thread
    std::mutex m_mutex; ///< guards the members below
    std::condition_variable m_frameDrawn;
    zqVisualizationTask* m_task = nullptr; ///< null while the thread doesn't run
    std::vector<zqFrameBuffer*> m_waiting; ///< buffers that want a frame
    zqFrameBuffer* m_current = nullptr; ///< gets its frame right now
};
