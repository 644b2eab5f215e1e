#include "zqUsbDataWorker.h"

#include "zqHardwareManager.h"
#include "zqUsbHardware.h"
#include "zqUsbHardwareManager.h"

#include <algorithm>

/// A ring buffer that lies this far behind the fullest one is filled up with dark samples.
static constexpr unsigned LargestLag = 150;
/// With fewer samples left the controllers can't wait for the next frame.
static constexpr unsigned Reserve = 200;

zqUsbDataWorker::zqUsbDataWorker(
    zqHardwareManager* hardware, zqBufferManager* buffers, zqSimulatorEngine* simulator, QObject* parent)
    : zqThreadedDataWorker(buffers, simulator, std::max(CatchUp, zqUsbHardware::LargestRing), parent)
    , m_usb(hardware->usb())
    , m_samples(zqUsbHardware::LargestRing)
{
    m_buffer.setHardwareManager(hardware);
}

zqUsbDataWorker::~zqUsbDataWorker()
{
    zqThreadedDataWorker::setActive(false);
}

bool zqUsbDataWorker::hasActiveDevices() const
{
    return m_usb->hasActiveDevices();
}

std::chrono::milliseconds zqUsbDataWorker::turn(Clock::time_point now)
{
    const auto receivers = isActiveTransfer() ? m_usb->receivers() : zqUsbHardwareManager::Devices();
    for (const auto& device : m_usb->controllers()) {
        if (std::find(receivers.begin(), receivers.end(), device) == receivers.end())
            device->goDark();
    }
    if (!receivers.empty()) {
        feedControllers(receivers);
        m_fedUntil = now;
        return DeviceTick;
    }

    if (now - m_polledAt >= PollInterval && !m_usb->hasActiveDevices()) {
        m_polledAt = now;
        m_usb->poll();
    }
    feedByClock(now);
    return Tick;
}

void zqUsbDataWorker::feedByClock(Clock::time_point now)
{
    using Seconds = std::chrono::duration<double>;
    static constexpr double RoundingError = 1e-3;

    const double due = Seconds(now - m_fedUntil).count() * zqUsbHardware::Rate + RoundingError;
    if (due >= CatchUp || !isFeedingPreview())
        m_fedUntil = now;
    else
        m_fedUntil += std::chrono::duration_cast<Clock::duration>(Seconds(double(int(due)) / zqUsbHardware::Rate));

    if (isFeedingPreview())
        takePoints(awaitPoints(unsigned(std::clamp(due, 0.0, double(CatchUp)))));
}

void zqUsbDataWorker::feedControllers(Controllers controllers)
{
    // A controller that fails leaves; the others never wait for it.
    const auto keepIf = [&](auto&& works) {
        const auto failed = std::stable_partition(
            controllers.begin(), controllers.end(), [&](const auto& controller) { return works(*controller); });
        std::for_each(failed, controllers.end(), [this](const auto& controller) { m_usb->drop(controller); });
        controllers.erase(failed, controllers.end());
    };

    keepIf([](zqUsbHardware& device) { return device.updateFill(); });
    unsigned fullest = 0;
    for (const auto& device : controllers)
        fullest = std::max(fullest, device->fill());
    keepIf([&](zqUsbHardware& device) {
        return device.fill() + LargestLag >= fullest || device.sendDark(fullest - device.fill());
    });

    unsigned room = zqUsbHardware::LargestRing;
    for (const auto& device : controllers)
        room = std::min(room, device->room());
    if (controllers.empty() || room == 0)
        return;

    const unsigned count = awaitPoints(room);
    keepIf([&](zqUsbHardware& device) {
        m_buffer.peekSamples(&device, m_samples.data(), count);
        return device.send(m_samples.data(), count);
    });
    if (fullest + count < Reserve)
        keepIf([&](zqUsbHardware& device) { return device.sendDark(std::min(room - count, Reserve)); });
    takePoints(count);
}

void zqUsbDataWorker::darkenAll()
{
    for (const auto& device : m_usb->controllers())
        device->goDark();
}
