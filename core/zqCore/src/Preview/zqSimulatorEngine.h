#pragma once

#include "zqVertexFrame.h"

#include <QObject>

#include <atomic>
#include <mutex>

/// Keeps the latest output points for the preview on screen.
class zqSimulatorEngine : public QObject
{
    Q_OBJECT
public:
    static constexpr int Capacity = 4096;

    explicit zqSimulatorEngine(QObject* parent = nullptr);

    /// From the data thread; drops the points while the preview reads.
    void pushVertexData(const zqVertex* points, unsigned count);
    /// The newest points, oldest first.
    void latest(zqVertexFrame& out, unsigned count) const;
    /// Rises with every point that arrived.
    quint64 totalPoints() const { return m_total; }

private:
    mutable std::mutex m_mutex;
    zqVertexFrame m_ring;
    std::atomic<quint64> m_total {0};
};
