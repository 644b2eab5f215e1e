#include "zqTaskManager.h"

#include "zqBufferManager.h"
#include "zqFrameBuffer.h"
#include "zqVisualizationTask.h"

#include <algorithm>

zqTaskManager::zqTaskManager(zqBufferManager* buffers, QObject* parent)
    : QObject(parent)
{
    m_thread.setObjectName(QStringLiteral("task"));
    // Direct: the calls come from data threads, which have no event loop.
    connect(buffers, &zqBufferManager::bufferNeedsContent, this, &zqTaskManager::requestFrame, Qt::DirectConnection);
    connect(buffers, &zqBufferManager::bufferUnregistered, this, &zqTaskManager::forgetBuffer, Qt::DirectConnection);
}

zqTaskManager::~zqTaskManager()
{
    stop();
}

bool zqTaskManager::run(zqVisualizationTask* task)
{
    if (!task->load())
        return false;
    task->moveToThread(&m_thread);
    task->start();
    m_thread.start(QThread::HighPriority);
    const std::lock_guard lock(m_mutex);
    m_task = task;
    return true;
}

void zqTaskManager::stop()
{
    {
        const std::lock_guard lock(m_mutex);
        m_task = nullptr;
        m_waiting.clear();
    }
    m_thread.quit();
    m_thread.wait();
}

void zqTaskManager::requestFrame(zqFrameBuffer* buffer)
{
    const std::lock_guard lock(m_mutex);
    if (!m_task || std::count(m_waiting.begin(), m_waiting.end(), buffer) > 0)
        return;
    m_waiting.push_back(buffer);
    QMetaObject::invokeMethod(
        m_task, [this, buffer] { drawFrame(buffer); }, Qt::QueuedConnection);
}

void zqTaskManager::drawFrame(zqFrameBuffer* buffer)
{
    zqVisualizationTask* task = nullptr;
    {
        const std::lock_guard lock(m_mutex);
        const auto request = std::find(m_waiting.begin(), m_waiting.end(), buffer);
        if (request == m_waiting.end())
            return;
        m_waiting.erase(request);
        m_current = buffer;
        task = m_task;
    }
    task->fillBuffer(buffer);
    {
        const std::lock_guard lock(m_mutex);
        m_current = nullptr;
    }
    m_frameDrawn.notify_all();
}

/// After this the buffer may be deleted.
void zqTaskManager::forgetBuffer(zqFrameBuffer* buffer)
{
    std::unique_lock lock(m_mutex);
    m_waiting.erase(std::remove(m_waiting.begin(), m_waiting.end(), buffer), m_waiting.end());
    m_frameDrawn.wait(lock, [&] { return m_current != buffer; });
}
