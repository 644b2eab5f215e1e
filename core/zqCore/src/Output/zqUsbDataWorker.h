#pragma once

#include "zqAbstractDataWorker.h"
#include "zqFrameBuffer.h"

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <memory>
#include <mutex>
#include <thread>

class zqBufferManager;
class zqHardwareManager;
class zqSimulatorEngine;
class zqUsbHardware;
class zqUsbHardwareManager;

/// The output loop of the USB controllers. Their ring buffers set the pace; without a controller a steady clock does,
/// for the preview alone.
class zqUsbDataWorker : public zqAbstractDataWorker
{
    Q_OBJECT
public:
    using Clock = std::chrono::steady_clock;

    static constexpr std::chrono::milliseconds Tick{10}; ///< without a controller
    static constexpr std::chrono::milliseconds DeviceTick{4}; ///< between looks at the ring buffers
    static constexpr std::chrono::milliseconds PollInterval{1000};
    static constexpr unsigned CatchUp = 1000; ///< points after a pause: one frame

    zqUsbDataWorker(
        zqHardwareManager* hardware, zqBufferManager* buffers, zqSimulatorEngine* simulator, QObject* parent = nullptr);
    ~zqUsbDataWorker() override;

    bool isActiveTransfer() const override { return m_isActiveTransfer; }
    bool hasActiveDevices() const override;
    /// Starts the data thread, or turns all controllers dark and joins it.
    void setActive(bool active) override;
    void setActiveTransfer(bool active) override;
    /// Whether the preview shows this worker's points.
    void setPreviewFeed(bool feed) { m_isFeedingPreview = feed; }

    /// One turn of the loop; returns how long it may sleep.
    std::chrono::milliseconds turn(Clock::time_point now);

private:
    using Controllers = std::vector<std::shared_ptr<zqUsbHardware>>;

    void run();
    void feedByClock(Clock::time_point now);
    void feedControllers(Controllers controllers);
    unsigned awaitPoints(unsigned count);
    void takePoints(unsigned count);
    void darkenAll();

    zqUsbHardwareManager* m_usb = nullptr;
    zqBufferManager* m_buffers = nullptr;
    zqSimulatorEngine* m_simulator = nullptr;
    zqFrameBuffer m_buffer;
    zqVertexFrame m_points;
    std::vector<zqCompressedSample> m_samples;
    Clock::time_point m_fedUntil; ///< by the clock
    Clock::time_point m_polledAt;

    std::atomic<bool> m_isActiveTransfer{false};
    std::atomic<bool> m_isFeedingPreview{true};

    std::thread m_thread;
    std::mutex m_mutex;
    std::condition_variable m_wake;
    bool m_isStopping = false;
    bool m_isWoken = false;
};
