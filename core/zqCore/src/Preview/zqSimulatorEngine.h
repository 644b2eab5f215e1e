#pragma once

#include "zqVertexFrame.h"

#include <QObject>

#include <atomic>
#include <chrono>
#include <mutex>

class zqSimulatorGrid;

/// Keeps the latest output points for the preview on screen.
class zqSimulatorEngine : public QObject
{
    Q_OBJECT
public:
    static constexpr unsigned Capacity = 4096; ///< points
    static constexpr int Rate = 30000; ///< points a second

    explicit zqSimulatorEngine(QObject* parent = nullptr);

    /// From a data thread, which never waits for the preview: points that come while it reads follow with the next.
    void pushVertexData(const zqVertex* points, unsigned count);
    /// The newest points, oldest first; returns how many seconds ago the last one came.
    float latest(zqVertexFrame& out, unsigned count) const;

    /// The grid behind the picture.
    zqSimulatorGrid* grid() const { return m_grid; }

private:
    zqSimulatorGrid* m_grid = nullptr;
    std::mutex m_writerMutex; ///< of the data threads, when one takes over from the other
    zqVertexFrame m_pending; ///< points that are not in the ring yet
    mutable std::mutex m_mutex;
    zqVertexFrame m_ring;
    size_t m_next = 0; ///< place of the next point in the ring
    std::chrono::steady_clock::time_point m_pushedAt;
};
