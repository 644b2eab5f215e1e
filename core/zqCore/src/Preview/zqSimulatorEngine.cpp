#include "zqSimulatorEngine.h"

#include "zqSimulatorGrid.h"

#include <algorithm>

zqSimulatorEngine::zqSimulatorEngine(QObject* parent)
    : QObject(parent)
    , m_grid(new zqSimulatorGrid(this))
    , m_ring(Capacity)
{
}

void zqSimulatorEngine::pushVertexData(const zqVertex* points, unsigned count)
{
    const std::unique_lock lock(m_mutex, std::try_to_lock);
    if (!lock || count == 0)
        return;
    for (unsigned i = 0; i < count; i++) {
        m_ring[m_next] = points[i];
        m_next = (m_next + 1) % Capacity;
    }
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
