#pragma once

#include "zqAbstractDataWorker.h"
#include "zqFrameBuffer.h"
#include "zqMainThreadPulse.h"

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <mutex>
#include <thread>

class zqBufferManager;
class zqSimulatorEngine;

/// An output loop on a thread of its own, which drains a frame buffer turn by turn and sleeps in between.
/// Derived classes call `setActive(false)` in their destructors.
class zqThreadedDataWorker : public zqAbstractDataWorker
{
    Q_OBJECT
public:
    using Clock = zqElapsedClock;

    /// After a longer one, in which the machine slept or the window hung, nobody knows who stands in the beam.
    static constexpr std::chrono::seconds LongestPause{10};

    ~zqThreadedDataWorker() override;

    bool isActiveTransfer() const override { return m_isActiveTransfer; }
    /// Starts the thread, or turns all devices dark and joins it.
    void setActive(bool active) override;
    void setActiveTransfer(bool active) override;
    /// Whether the preview shows this worker's points.
    void setPreviewFeed(bool feed) { m_isFeedingPreview = feed; }

    /// One turn of the loop; returns how long it may sleep, counted from `now`.
    std::chrono::milliseconds turn(Clock::time_point now);

protected:
    zqThreadedDataWorker(
        zqBufferManager* buffers, zqSimulatorEngine* simulator, unsigned largestChunk, QObject* parent);

    virtual std::chrono::milliseconds feed(Clock::time_point now) = 0;
    /// The last thing on the thread.
    virtual void darkenAll() = 0;

    /// The laser is on, and somebody could switch it off.
    bool mayShine() const { return m_isActiveTransfer && m_isMainThreadAlive; }
    bool isFeedingPreview() const { return m_isFeedingPreview; }
    /// Asks for frames until there are enough points or none comes in time; returns how many there are, `count` at
    /// most.
    unsigned awaitPoints(unsigned count, Clock::duration patience = zqFrameBuffer::FrameWait);
    /// Moves on in the buffer and shows the points in the preview; returns their number, the largest chunk at most.
    unsigned takePoints(unsigned count);

    zqFrameBuffer m_buffer;
    zqVertexFrame m_points; ///< begins with those taken last

private:
    void run();
    void feelPulse(Clock::time_point now);
    void feelPause(Clock::time_point now);

    zqBufferManager* m_buffers = nullptr;
    zqSimulatorEngine* m_simulator = nullptr;
    std::atomic<bool> m_isActiveTransfer{false};
    std::atomic<bool> m_isFeedingPreview{true};
    bool m_isFrameOver = false; ///< its last points are among the next ones
    zqMainThreadPulse m_pulse;
    bool m_isMainThreadAlive = true; ///< as of this turn
    Clock::time_point m_turnedAt;
    bool m_wasOn = false; ///< in the last turn

    std::thread m_thread;
    std::mutex m_mutex;
    std::condition_variable m_wake;
    bool m_isStopping = false;
    bool m_isWoken = false;
};
