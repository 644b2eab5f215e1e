#include "zqThreadedDataWorker.h"

#include "zqBlackout.h"
#include "zqBufferManager.h"
#include "zqMainThread.h"
#include "zqRealtime.h"
#include "zqSimulatorEngine.h"

#include <QDebug>

#include <algorithm>
#include <utility>

zqThreadedDataWorker::zqThreadedDataWorker(
    zqBufferManager* buffers, zqSimulatorEngine* simulator, unsigned largestChunk, QObject* parent)
    : zqAbstractDataWorker(parent)
    , m_points(largestChunk)
    , m_buffers(buffers)
    , m_simulator(simulator)
{
    m_buffers->registerBuffer(&m_buffer);
}

zqThreadedDataWorker::~zqThreadedDataWorker()
{
    m_buffers->unregisterBuffer(&m_buffer);
}

void zqThreadedDataWorker::setActive(bool active)
{
    if (active == m_thread.joinable())
        return;
    if (active) {
        m_isStopping = false;
        m_pulse.start();
        m_thread = std::thread([this] { run(); });
        return;
    }
    {
        std::lock_guard lock(m_mutex);
        m_isStopping = true;
    }
    m_wake.notify_all();
    m_thread.join();
    m_pulse.stop();
}

void zqThreadedDataWorker::setActiveTransfer(bool active)
{
    if (m_isActiveTransfer.exchange(active) == active)
        return;
    {
        std::lock_guard lock(m_mutex);
        m_isWoken = true;
    }
    m_wake.notify_all();
    emit isActiveTransferChanged(active);
}

void zqThreadedDataWorker::run()
{
    zqRealtime::raiseThisThread();
    m_wasOn = false;
    std::unique_lock lock(m_mutex);
    while (!m_isStopping && !zqBlackout::hasBegun()) {
        m_isWoken = false;
        lock.unlock();
        const auto now = Clock::now();
        feelPulse(now);
        const auto pause = turn(now);
        lock.lock();
        m_wake.wait_until(lock, now + pause, [this] { return m_isStopping || m_isWoken; });
    }
    lock.unlock();
    darkenAll();
}

std::chrono::milliseconds zqThreadedDataWorker::turn(Clock::time_point now)
{
    feelPause(now);
    return feed(now);
}

/// Counts from the last turn in which somebody could switch the laser off.
void zqThreadedDataWorker::feelPause(Clock::time_point now)
{
    if (!m_isMainThreadAlive)
        return;
    const auto pause = now - std::exchange(m_turnedAt, now);
    const bool isOn = m_isActiveTransfer;
    const bool wasOn = std::exchange(m_wasOn, isOn);
    if (wasOn && isOn && pause > LongestPause) {
        emit awoke(); // first: the main thread switches off what it finds on
        setActiveTransfer(false);
    }
}

void zqThreadedDataWorker::feelPulse(Clock::time_point now)
{
    const bool isAlive = m_pulse.isFelt(now);
    const bool wasAlive = std::exchange(m_isMainThreadAlive, isAlive);
    m_buffer.setUnwatched(!isAlive);
    if (wasAlive && !isAlive && m_isActiveTransfer)
        leaveToMainThread([] { qWarning("The window or the desktop didn't answer for a while: the laser was dark"); });
}

unsigned zqThreadedDataWorker::awaitPoints(unsigned count, Clock::duration patience)
{
    // Slow frames of few points must not add up: a device runs dry meanwhile.
    const auto end = Clock::now() + patience;
    unsigned available = m_buffer.getAvailable();
    while (available < count && Clock::now() < end) {
        m_buffer.requestMore(end - Clock::now());
        const unsigned before = std::exchange(available, m_buffer.getAvailable());
        if (available == before)
            break;
        m_isFrameOver = true;
    }
    return std::min(available, count);
}

unsigned zqThreadedDataWorker::takePoints(unsigned count)
{
    const unsigned taken = m_buffer.get(m_points.data(), std::min(count, unsigned(m_points.size())));
    if (m_isFeedingPreview)
        m_simulator->pushVertexData(m_points.data(), taken, std::exchange(m_isFrameOver, false));
    return taken;
}
