#include "zqUsbDataWorker.h"

#include "zqHardwareManager.h"
#include "zqPointRate.h"
#include "zqUsbHardware.h"
#include "zqUsbHardwareManager.h"

#include <algorithm>

/// A ring buffer that lies this far behind the fullest one is filled up with dark samples.
static constexpr unsigned LargestLag = 150;
/// Between two tries to darken a controller that doesn't answer.
static constexpr std::chrono::milliseconds RemindInterval{100};
/// A frame that takes longer is sent with a later turn.
static constexpr std::chrono::milliseconds Patience{2};
/// A ring buffer that runs dry holds its last sample. With fewer than these 9 ms in it, that may happen before the next
/// turn has sent anything, so it is filled up with dark samples.
static constexpr unsigned Reserve = 270;
/// Packets end dark. So that it isn't always the same places of a picture, each turn leaves another bit of room.
static constexpr unsigned MostRoomLeft = 64;
static constexpr unsigned RoomStep = 11; ///< reaches all of them, and splits few packets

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

std::chrono::milliseconds zqUsbDataWorker::feed(Clock::time_point now)
{
    m_usb->setTime(now);
    // The last look may be a second old, and while this thread was late, everybody may have been plugged in anew.
    const bool isSwitchingOn = m_usb->isSwitchingOn();
    // First: a quick hand has switched off and on within a turn, and maybe swapped them in between.
    if (isSwitchingOn)
        darkenAll();
    // A look in the last turn may be what made this one late: looking again each time would leave no time for light.
    const auto pause = m_polledAt == m_fedUntil ? PollInterval : zqUsbHardwareManager::ShortestSlip;
    if (isSwitchingOn || now - m_fedUntil > pause)
        look(now);
    if (isSwitchingOn)
        m_usb->lightConnected();
    const auto receivers = mayShine() ? m_usb->receivers() : zqUsbHardwareManager::Devices();
    for (const auto& device : m_usb->controllers()) {
        if (std::find(receivers.begin(), receivers.end(), device) != receivers.end())
            continue;
        device->goDark();
        // One that rests, as while another shows its zones, may leave, too.
        if (m_usb->isLit(*device) && !device->updateFill())
            m_usb->drop(device);
    }
    if (now - m_remindedAt >= RemindInterval) {
        m_remindedAt = now;
        m_usb->darkenDropped();
    }
    if (!receivers.empty())
        feedControllers(receivers);
    // Looking takes its time: beside a projector that plays only for one whose cable may have slipped.
    if (now - m_polledAt >= PollInterval && (!m_usb->hasActiveDevices() || m_usb->isOneMissing()))
        look(now);
    if (!receivers.empty()) {
        m_fedUntil = now;
        return DeviceTick;
    }
    feedByClock(now);
    return Tick;
}

void zqUsbDataWorker::look(Clock::time_point now)
{
    m_polledAt = now;
    m_usb->poll();
}

void zqUsbDataWorker::feedByClock(Clock::time_point now)
{
    using Seconds = std::chrono::duration<double>;
    static constexpr double RoundingError = 1e-3;

    const double due = Seconds(now - m_fedUntil).count() * zqPointRate + RoundingError;
    if (due >= CatchUp || !isFeedingPreview())
        m_fedUntil = now;
    else
        m_fedUntil += std::chrono::duration_cast<Clock::duration>(Seconds(double(int(due)) / zqPointRate));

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
        if (device.fill() + LargestLag >= fullest)
            return true;
        // It has missed points: its mirrors find their new place in the dark.
        zqCompressedSample next;
        m_buffer.peekSamples(&device, &next, 1);
        return device.sendDark(fullest - device.fill(), next);
    });

    unsigned room = zqUsbHardware::LargestRing;
    for (const auto& device : controllers)
        room = std::min(room, device->room());
    m_roomLeft = (m_roomLeft + RoomStep) % MostRoomLeft;
    if (controllers.empty() || room <= m_roomLeft)
        return;

    const unsigned count = awaitPoints(room - m_roomLeft, Patience);
    keepIf([&](zqUsbHardware& device) {
        m_buffer.peekSamples(&device, m_samples.data(), count);
        return device.send(m_samples.data(), count);
    });
    keepIf([](zqUsbHardware& device) {
        return device.fill() >= Reserve || device.sendDark(Reserve - device.fill(), device.lastSample());
    });
    takePoints(count);
}

void zqUsbDataWorker::darkenAll()
{
    for (const auto& device : m_usb->controllers())
        device->goDark();
    m_usb->darkenDropped();
}
