#include "zqSimulatorEngine.h"

#include "zqSimulatorGrid.h"

#include <algorithm>

zqSimulatorEngine::zqSimulatorEngine(QObject* parent)
    : QObject(parent)
    , m_grid(new zqSimulatorGrid(this))
    , m_ring(Capacity)
{
    m_pending.reserve(Capacity);
}

void zqSimulatorEngine::pushVertexData(const zqVertex* points, unsigned count)
{
    if (count == 0)
        return;
    const std::lock_guard writerLock(m_writerMutex);
    if (m_pending.size() + count > Capacity)
        m_pending.clear(); // nobody would see them any more
    m_pending.insert(m_pending.end(), points, points + count);
    const std::unique_lock lock(m_mutex, std::try_to_lock);
    if (!lock)
        return;
    for (const zqVertex& point : m_pending) {
        m_ring[m_next] = point;
        m_next = (m_next + 1) % Capacity;
    }
    m_pending.clear();
    m_pushedAt = std::chrono::steady_clock::now();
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
