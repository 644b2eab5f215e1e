#pragma once

#include "zqVertexFrame.h"

#include <QObject>
#include <QSocketNotifier>

#include <chrono>
#include <mutex>

class zqSimulatorGrid;

/// Keeps the latest output points for the preview on screen.
class zqSimulatorEngine : public QObject
{
    Q_OBJECT
public:
    static constexpr unsigned Capacity = 4096; ///< points

    explicit zqSimulatorEngine(QObject* parent = nullptr);
    ~zqSimulatorEngine() override;

    /// From a data thread, which never waits for the preview: points that come while it reads follow with the next.
    /// `endsFrame`: the last one of a frame is among them.
    void pushVertexData(const zqVertex* points, unsigned count, bool endsFrame = false);
    /// The newest points, oldest first; returns how many seconds ago the last one came.
    float latest(zqVertexFrame& out, unsigned count) const;

    /// The grid behind the picture.
    zqSimulatorGrid* grid() const { return m_grid; }

signals:
    /// In the main thread: the beam has drawn a frame, or a part of a long one.
    void pictureCame();

protected:
    void connectNotify(const QMetaMethod& signal) override;
    void disconnectNotify(const QMetaMethod& signal) override;

private:
    void listen();

    zqSimulatorGrid* m_grid = nullptr;
    const int m_bell; ///< a file that the data threads write to: posting an event could make them wait
    QSocketNotifier m_listener;
    std::mutex m_writerMutex; ///< of the data threads, when one takes over from the other
    unsigned m_sincePicture = 0; ///< points
    zqVertexFrame m_pending; ///< points that are not in the ring yet
    mutable std::mutex m_mutex;
    zqVertexFrame m_ring;
    size_t m_next = 0; ///< place of the next point in the ring
    std::chrono::steady_clock::time_point m_pushedAt;
};
