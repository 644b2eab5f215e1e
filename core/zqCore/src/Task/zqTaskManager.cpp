#include "zqTaskManager.h"

#include "zqBufferManager.h"
#include "zqFrameBuffer.h"
#include "zqRealtime.h"
#include "zqVisualizationTask.h"

#include <algorithm>

#include <sys/eventfd.h>
#include <unistd.h>

zqTaskManager::zqTaskManager(zqBufferManager* buffers, QObject* parent)
    : QObject(parent)
    , m_bell(eventfd(0, EFD_NONBLOCK | EFD_CLOEXEC | EFD_SEMAPHORE))
{
    m_thread.setObjectName(QStringLiteral("task"));
    // Beside a busy browser, frames would come late.
    connect(&m_thread, &QThread::started, this, &zqRealtime::favourThisThread, Qt::DirectConnection);
    // Direct: the calls come from data threads, which have no event loop.
    connect(buffers, &zqBufferManager::bufferNeedsContent, this, &zqTaskManager::requestFrame, Qt::DirectConnection);
    connect(buffers, &zqBufferManager::bufferUnregistered, this, &zqTaskManager::forgetBuffer, Qt::DirectConnection);
}

zqTaskManager::~zqTaskManager()
{
    stop();
    close(m_bell);
}

bool zqTaskManager::run(zqVisualizationTask* task)
{
    if (!task->load())
        return false;
    task->moveToThread(&m_thread);
    task->start();
    m_listener = std::make_unique<QSocketNotifier>(m_bell, QSocketNotifier::Read);
    connect(m_listener.get(), &QSocketNotifier::activated, m_listener.get(), [this] { drawFrame(); });
    m_listener->moveToThread(&m_thread);
    m_thread.start();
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
    m_listener.reset();
}

void zqTaskManager::requestFrame(zqFrameBuffer* buffer)
{
    const std::lock_guard lock(m_mutex);
    if (!m_task || std::count(m_waiting.begin(), m_waiting.end(), buffer) > 0)
        return;
    m_waiting.push_back(buffer);
    eventfd_write(m_bell, 1);
}

void zqTaskManager::drawFrame()
{
    eventfd_t call = 0;
    eventfd_read(m_bell, &call);
    zqFrameBuffer* buffer = nullptr;
    zqVisualizationTask* task = nullptr;
    {
        const std::lock_guard lock(m_mutex);
        if (m_waiting.empty())
            return;
        buffer = m_waiting.front();
        m_waiting.erase(m_waiting.begin());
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
