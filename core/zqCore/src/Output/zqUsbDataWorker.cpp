#include "zqUsbDataWorker.h"

#include "zqBufferManager.h"
#include "zqHardwareManager.h"
#include "zqSimulatorEngine.h"
#include "zqUsbHardware.h"
#include "zqUsbHardwareManager.h"

#include <algorithm>

/// A ring buffer that lies this far behind the fullest one is filled up with dark samples.
static constexpr unsigned LargestLag = 150;
/// With fewer samples left the controllers can't wait for the next frame.
static constexpr unsigned Reserve = 200;

zqUsbDataWorker::zqUsbDataWorker(
    zqHardwareManager* hardware, zqBufferManager* buffers, zqSimulatorEngine* simulator, QObject* parent)
    : zqAbstractDataWorker(parent)
    , m_usb(hardware->usb())
    , m_buffers(buffers)
    , m_simulator(simulator)
    , m_points(std::max(CatchUp, zqUsbHardware::LargestRing))
    , m_samples(zqUsbHardware::LargestRing)
{
    m_buffer.setHardwareManager(hardware);
    m_buffers->registerBuffer(&m_buffer);
}

zqUsbDataWorker::~zqUsbDataWorker()
{
    zqUsbDataWorker::setActive(false);
    m_buffers->unregisterBuffer(&m_buffer);
}

bool zqUsbDataWorker::hasActiveDevices() const
{
    return m_usb->hasActiveDevices();
}

void zqUsbDataWorker::setActive(bool active)
{
    if (active == m_thread.joinable())
        return;
    if (active) {
        m_isStopping = false;
        m_thread = std::thread([this] { run(); });
        return;
    }
    {
        std::lock_guard lock(m_mutex);
        m_isStopping = true;
    }
    m_wake.notify_all();
    m_thread.join();
}

void zqUsbDataWorker::setActiveTransfer(bool active)
{
    if (m_isActiveTransfer.exchange(active) == active)
        return;
    {
        std::lock_guard lock(m_mutex);
        m_isWoken = true;
    }
    m_wake.notify_all();
    emit isActiveTransferChanged(active);
}

void zqUsbDataWorker::run()
{
    m_fedUntil = Clock::now();
    std::unique_lock lock(m_mutex);
    while (!m_isStopping) {
        m_isWoken = false;
        lock.unlock();
        const auto now = Clock::now();
        const auto pause = turn(now);
        lock.lock();
        m_wake.wait_until(lock, now + pause, [this] { return m_isStopping || m_isWoken; });
    }
    lock.unlock();
    darkenAll();
}

std::chrono::milliseconds zqUsbDataWorker::turn(Clock::time_point now)
{
    const auto receivers = m_isActiveTransfer ? m_usb->receivers() : zqUsbHardwareManager::Devices();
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
    if (due >= CatchUp || !m_isFeedingPreview)
        m_fedUntil = now;
    else
        m_fedUntil += std::chrono::duration_cast<Clock::duration>(Seconds(double(int(due)) / zqUsbHardware::Rate));

    if (m_isFeedingPreview)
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
    if (count == 0 && fullest < Reserve)
        keepIf([&](zqUsbHardware& device) { return device.sendDark(std::min(room, Reserve)); });
    keepIf([&](zqUsbHardware& device) {
        m_buffer.peekSamples(&device, m_samples.data(), count);
        return device.send(m_samples.data(), count);
    });
    takePoints(count);
}

/// Asks for frames until there are enough points or none comes in time; returns how many there are, `count` at most.
unsigned zqUsbDataWorker::awaitPoints(unsigned count)
{
    unsigned available = m_buffer.getAvailable();
    while (available < count) {
        m_buffer.requestMore();
        const unsigned before = std::exchange(available, m_buffer.getAvailable());
        if (available == before)
            break;
    }
    return std::min(available, count);
}

/// Moves on in the buffer and shows the points in the preview.
void zqUsbDataWorker::takePoints(unsigned count)
{
    const unsigned taken = m_buffer.get(m_points.data(), count);
    if (m_isFeedingPreview)
        m_simulator->pushVertexData(m_points.data(), taken);
}

void zqUsbDataWorker::darkenAll()
{
    for (const auto& device : m_usb->controllers())
        device->goDark();
}
