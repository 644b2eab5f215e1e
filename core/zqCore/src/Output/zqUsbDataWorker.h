#pragma once

#include "zqThreadedDataWorker.h"

#include <memory>

class zqHardwareManager;
class zqUsbHardware;
class zqUsbHardwareManager;

/// The output loop of the USB controllers. Their ring buffers set the pace; without a controller a steady clock does,
/// for the preview alone.
class zqUsbDataWorker : public zqThreadedDataWorker
{
    Q_OBJECT
public:
    static constexpr std::chrono::milliseconds Tick{10}; ///< without a controller
    static constexpr std::chrono::milliseconds DeviceTick{4}; ///< between looks at the ring buffers
    static constexpr std::chrono::milliseconds PollInterval{1000};
    static constexpr unsigned CatchUp = 1000; ///< points after a pause: one frame

    zqUsbDataWorker(
        zqHardwareManager* hardware, zqBufferManager* buffers, zqSimulatorEngine* simulator, QObject* parent = nullptr);
    ~zqUsbDataWorker() override;

    bool hasActiveDevices() const override;

private:
    using Controllers = std::vector<std::shared_ptr<zqUsbHardware>>;

    std::chrono::milliseconds feed(Clock::time_point now) override;
    void look(Clock::time_point now);
    void feedByClock(Clock::time_point now);
    void feedControllers(Controllers controllers);
    void darkenAll() override;

    zqUsbHardwareManager* m_usb = nullptr;
    std::vector<zqCompressedSample> m_samples;
    unsigned m_roomLeft = 0;
    Clock::time_point m_fedUntil; ///< by the clock
    Clock::time_point m_polledAt;
    Clock::time_point m_remindedAt;
};
