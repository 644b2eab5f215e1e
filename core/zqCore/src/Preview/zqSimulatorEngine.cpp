#include "zqSimulatorEngine.h"

#include "zqPointRate.h"
#include "zqSimulatorGrid.h"

#include <QMetaMethod>

#include <algorithm>

#include <sys/eventfd.h>
#include <unistd.h>

static constexpr unsigned LongestPicture = zqPointRate / 30; ///< points

zqSimulatorEngine::zqSimulatorEngine(QObject* parent)
    : QObject(parent)
    , m_grid(new zqSimulatorGrid(this))
    , m_bell(eventfd(0, EFD_NONBLOCK | EFD_CLOEXEC))
    , m_listener(m_bell, QSocketNotifier::Read)
    , m_ring(Capacity)
{
    m_pending.reserve(Capacity);
    connect(&m_listener, &QSocketNotifier::activated, this, [this] {
        eventfd_t rings = 0;
        eventfd_read(m_bell, &rings);
        emit pictureCame();
    });
    listen();
}

zqSimulatorEngine::~zqSimulatorEngine()
{
    m_listener.setEnabled(false);
    close(m_bell);
}

/// Nobody is woken for a preview that isn't shown.
void zqSimulatorEngine::listen()
{
    m_listener.setEnabled(isSignalConnected(QMetaMethod::fromSignal(&zqSimulatorEngine::pictureCame)));
}

/// Later: while somebody is being disconnected, Qt holds the lock that the question for listeners waits for.
void zqSimulatorEngine::connectNotify(const QMetaMethod&)
{
    QMetaObject::invokeMethod(this, &zqSimulatorEngine::listen, Qt::QueuedConnection);
}

void zqSimulatorEngine::disconnectNotify(const QMetaMethod&)
{
    QMetaObject::invokeMethod(this, &zqSimulatorEngine::listen, Qt::QueuedConnection);
}

void zqSimulatorEngine::pushVertexData(const zqVertex* points, unsigned count, bool endsFrame)
{
    if (count == 0)
        return;
    const std::lock_guard writerLock(m_writerMutex);
    if (m_pending.size() + count > Capacity)
        m_pending.clear(); // nobody would see them any more
    m_pending.insert(m_pending.end(), points, points + count);
    m_sincePicture += endsFrame ? LongestPicture : count;
    std::unique_lock lock(m_mutex, std::try_to_lock);
    if (!lock)
        return;
    for (const zqVertex& point : m_pending) {
        m_ring[m_next] = point;
        m_next = (m_next + 1) % Capacity;
    }
    m_pending.clear();
    m_pushedAt = std::chrono::steady_clock::now();
    lock.unlock();
    if (m_sincePicture < LongestPicture)
        return;
    m_sincePicture = 0;
    eventfd_write(m_bell, 1);
}

float zqSimulatorEngine::latest(zqVertexFrame& out, unsigned count) const
{
    std::lock_guard lock(m_mutex);
    count = std::min(count, Capacity);
    out.resize(count);
    for (unsigned i = 0; i < count; i++)
        out[i] = m_ring[(m_next + Capacity - count + i) % Capacity];
    return std::chrono::duration<float>(std::chrono::steady_clock::now() - m_pushedAt).count();
}
