#pragma once

#include "zqCompressedSample.h"
#include "zqFrameCapacity.h"
#include "zqVertexFrame.h"

#include <QObject>

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <memory>
#include <mutex>

class zqHardware;
class zqHardwareFilter;
class zqHardwareManager;

/// The buffer between the task thread, which draws a frame into it, and a data thread, which reads it in chunks.
/// The unread points stay readable while the next frame is drawn: a slow frame never takes the beam's present away.
class zqFrameBuffer : public QObject
{
    Q_OBJECT
public:
    static constexpr unsigned Capacity = zqFrameCapacity; ///< points of one frame
    /// How long a request waits for its frame, unless its caller has less time.
    static constexpr std::chrono::milliseconds FrameWait{10};
    /// A request that nobody answered is repeated after this time.
    static constexpr std::chrono::milliseconds RequestAgain{100};

    explicit zqFrameBuffer(QObject* parent = nullptr);

    /// The devices whose corrected samples the buffer keeps beside the plain points. Without it there are none:
    /// network projectors get the plain frame. Set before the first frame.
    void setHardwareManager(zqHardwareManager* hardware) { m_hardware = hardware; }

    /// @name Data thread
    /// Unread points of committed frames.
    unsigned getAvailable() const;
    /// Copies unread points and moves on; returns their number.
    unsigned get(zqVertex* out, unsigned count);
    /// The next points as one device gets them, without moving on; dark for a device that came, or changed its place,
    /// after their frame.
    void peekSamples(const zqHardware* device, zqCompressedSample* out, unsigned count) const;
    /// Keeps the unread points and asks for a frame behind them.
    void requestMore(std::chrono::steady_clock::duration patience = FrameWait);
    /// Drops the unread points and asks for a frame.
    void reset();
    /// While nobody could switch the laser off, what is drawn goes on in the dark.
    void setUnwatched(bool isUnwatched) { m_isUnwatched = isUnwatched; }

    /// @name Task thread
    bool isUnwatched() const { return m_isUnwatched; }
    /// One point that content places by itself: only the border, dead zones and safety apply.
    void push(const zqVertex& point);
    /// A rendered frame, through every device's correction; longer ones are cut, the last point dark.
    void pushFrame(const zqVertexFrame& frame);
    /// Points of the frame under way.
    unsigned size() const { return unsigned(m_frame.size()); }
    /// Hands the frame to the data thread, filled with dark points to at least `minimum`.
    void commit(unsigned minimum = 0);

signals:
    /// The buffer wants a frame. Emitted on the data thread; whoever answers queues the work to the task thread.
    void isCleaned();

private:
    /// The samples of one device as one place corrects them, in step with the points.
    struct Lane
    {
        std::shared_ptr<zqHardware> device;
        const zqHardwareFilter* chain;
        std::vector<zqCompressedSample> samples;
    };

    enum class Correction
    {
        SafetyOnly,
        Full
    };

    void correct();
    void publish();
    static Lane& laneOf(
        const std::shared_ptr<zqHardware>& device, const zqHardwareFilter* chain, std::vector<Lane>& lanes);

    zqHardwareManager* m_hardware = nullptr;
    std::atomic<bool> m_isUnwatched{false};

    /// Task thread only: the frame under way.
    zqVertexFrame m_frame;
    std::vector<Lane> m_frameLanes;
    zqVertexFrame m_data; ///< its new points, as they are for all devices
    zqVertexFrame m_scratch; ///< and for one
    size_t m_corrected = 0; ///< points of the frame that the lanes hold already
    Correction m_correction = Correction::SafetyOnly; ///< of the points behind them
    zqVertex m_end; ///< where the last frame ended, dark

    /// Shared, under the mutex.
    mutable std::mutex m_mutex;
    std::condition_variable m_committed;
    zqVertexFrame m_points;
    std::vector<Lane> m_lanes;
    size_t m_read = 0;
    bool m_isRequested = false;
    std::chrono::steady_clock::time_point m_requestedAt;
};
