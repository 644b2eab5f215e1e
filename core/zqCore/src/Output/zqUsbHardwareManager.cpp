#include "zqUsbHardwareManager.h"

#include "zqFilterManager.h"
#include "zqMainThread.h"
#include "zqUsbHardware.h"

#include <QDebug>

#include <algorithm>
#include <iterator>

zqUsbHardwareManager::zqUsbHardwareManager(zqFilterManager* filters, QObject* parent)
    : zqAbstractHardwareManager(parent)
    , m_filters(filters)
{
}

int zqUsbHardwareManager::deviceCount() const
{
    std::lock_guard lock(m_mutex);
    return int(m_devices.size());
}

zqHardwareList zqUsbHardwareManager::devices() const
{
    std::lock_guard lock(m_mutex);
    return {m_devices.begin(), m_devices.end()};
}

zqUsbHardwareManager::Devices zqUsbHardwareManager::controllers() const
{
    std::lock_guard lock(m_mutex);
    return m_devices;
}

void zqUsbHardwareManager::setConnectedDevicesActive(bool active)
{
    std::lock_guard lock(m_mutex);
    m_isSwitchingOn = active;
    if (active)
        return;
    m_missing.clear();
    for (const auto& device : m_devices)
        device->isLit = false;
    update();
}

void zqUsbHardwareManager::setExplicitActiveDevice(int place)
{
    std::lock_guard lock(m_mutex);
    m_explicitPlace = place;
    update();
}

/// Gives every projector the corrections of its place, and takes those out of the show that have no part in it.
void zqUsbHardwareManager::update()
{
    const bool isExplicit = std::any_of(
        m_devices.begin(), m_devices.end(), [this](const auto& device) { return device->place == m_explicitPlace; });
    for (const auto& device : m_devices) {
        device->setFilter(
            device->place == zqPlaces::First ? m_filters->hardwareFilter() : m_filters->hardwareFilter2());
        device->setActive(device->isLit && (!isExplicit || device->place == m_explicitPlace));
    }
}

bool zqUsbHardwareManager::hasActiveDevices() const
{
    return !receivers().empty();
}

bool zqUsbHardwareManager::isTaken(int place) const
{
    std::lock_guard lock(m_mutex);
    return std::any_of(
        m_devices.begin(), m_devices.end(), [place](const auto& device) { return device->place == place; });
}

bool zqUsbHardwareManager::isAnyLit() const
{
    return std::any_of(m_devices.begin(), m_devices.end(), [](const auto& device) { return device->isLit; });
}

bool zqUsbHardwareManager::isLit(const zqUsbHardware& device) const
{
    std::lock_guard lock(m_mutex);
    return device.isLit;
}

bool zqUsbHardwareManager::isOn() const
{
    std::lock_guard lock(m_mutex);
    return m_isSwitchingOn || !m_missing.empty() || isAnyLit();
}

bool zqUsbHardwareManager::isSwitchingOn() const
{
    std::lock_guard lock(m_mutex);
    return m_isSwitchingOn;
}

bool zqUsbHardwareManager::isOneMissing() const
{
    std::lock_guard lock(m_mutex);
    return !m_missing.empty();
}

zqUsbHardwareManager::Devices zqUsbHardwareManager::receivers() const
{
    std::lock_guard lock(m_mutex);
    Devices active;
    std::copy_if(m_devices.begin(), m_devices.end(), std::back_inserter(active),
        [](const auto& device) { return device->isActive(); });
    return active;
}

void zqUsbHardwareManager::lightConnected()
{
    std::unique_lock lock(m_mutex);
    if (!std::exchange(m_isSwitchingOn, false))
        return;
    m_missing.clear();
    const auto doubtful = m_places.findDoubtful(m_devices);
    m_doubtful = doubtful;
    if (doubtful || m_devices.empty()) {
        lock.unlock();
        emit wentDark();
        if (doubtful)
            emit placeWanted(doubtful->id());
        return;
    }
    m_lit.clear();
    for (const auto& device : m_devices) {
        device->isLit = true;
        m_lit.append(device->id());
    }
    m_places.remember(m_devices);
    update();
}

void zqUsbHardwareManager::setTime(Clock::time_point now)
{
    m_now = now;
    std::unique_lock lock(m_mutex);
    const bool wasOn = !m_missing.empty() || isAnyLit();
    const auto isLate = [now](const Missing& missing) {
        return now - missing.since > LongestSlip;
    };
    m_missing.erase(std::remove_if(m_missing.begin(), m_missing.end(), isLate), m_missing.end());
    const bool isOver = wasOn && m_missing.empty() && !isAnyLit();
    lock.unlock();
    if (isOver)
        emit wentDark();
}

void zqUsbHardwareManager::poll()
{
    const auto start = Clock::now();
    const auto attached = quarrix::deviceManager().devices();
    const auto isGone = [&](const auto& known) {
        return std::none_of(
            attached.begin(), attached.end(), [&](const auto& device) { return known->isDevice(device); });
    };
    m_dropped.erase(std::remove_if(m_dropped.begin(), m_dropped.end(), isGone), m_dropped.end());

    const Devices known = controllers();
    Devices gone;
    std::copy_if(known.begin(), known.end(), std::back_inserter(gone), isGone);
    Devices arrived;
    for (const auto& device : attached) {
        const auto isSame = [&](const auto& other) {
            return other->isDevice(device);
        };
        if (std::any_of(known.begin(), known.end(), isSame))
            continue;
        auto found = std::make_shared<zqUsbHardware>(device);
        if (!found->setUp())
            continue;
        // One that was dropped is dark now.
        m_dropped.erase(std::remove_if(m_dropped.begin(), m_dropped.end(), isSame), m_dropped.end());
        found->setStatus(zqHardware::Ready);
        arrived.push_back(found);
    }
    if (gone.empty() && arrived.empty())
        return;
    // While a hub restarts, a look takes its time.
    setTime(m_now + (Clock::now() - start));

    int count = 0;
    {
        std::lock_guard lock(m_mutex);
        for (const auto& device : gone)
            leave(device);
        for (const auto& device : arrived) {
            m_doubtful.reset();
            device->isLit = isBack(*device);
            m_devices.push_back(device);
        }
        m_places.settle(m_devices);
        update();
        count = int(m_devices.size());
    }
    emit deviceCountChanged(count);
}

void zqUsbHardwareManager::leave(const std::shared_ptr<zqUsbHardware>& device)
{
    if (device->isLit)
        m_missing.push_back({device, m_now});
    device->setActive(false);
    m_doubtful.reset();
    m_places.forgetAnswers();
    m_devices.erase(std::remove(m_devices.begin(), m_devices.end(), device), m_devices.end());
}

/// Whether it was lit a moment ago, and its place is certain. One without a serial number could be any, unless it never
/// left and only missed a call; of several with one number, all others have to be here still.
bool zqUsbHardwareManager::isBack(const zqUsbHardware& arrived)
{
    const auto isAlike = [&](const auto& device) {
        return device->id() == arrived.id();
    };
    const auto couldBeIt = [&](const auto& device) {
        return !device->isLit && isAlike(device);
    };
    const auto former = std::find_if(
        m_missing.begin(), m_missing.end(), [&](const Missing& missing) { return isAlike(missing.device); });
    if (former == m_missing.end() || std::any_of(m_devices.begin(), m_devices.end(), couldBeIt)
        || std::count_if(m_devices.begin(), m_devices.end(), isAlike) + 1 < m_lit.count(arrived.id()))
        return false;
    if (arrived.id().isEmpty() && !former->device->isSameDevice(arrived))
        return false;
    m_missing.erase(former);
    return true;
}

void zqUsbHardwareManager::drop(const std::shared_ptr<zqUsbHardware>& device)
{
    // It may only have missed one call: nobody feeds it now, and its last sample would stay lit.
    device->goDark();
    leaveToMainThread([id = device->id()] { qWarning() << "Laser controller" << id << "doesn't answer any more"; });
    m_dropped.push_back(device);
    device->setStatus(zqHardware::Failed);

    int count = 0;
    {
        std::lock_guard lock(m_mutex);
        leave(device);
        update();
        count = int(m_devices.size());
    }
    emit deviceCountChanged(count);
}

void zqUsbHardwareManager::darkenDropped()
{
    for (const auto& device : m_dropped)
        device->goDark();
}

static void move(zqUsbHardware& device, int place)
{
    device.place = place;
    device.shoneAt = zqPlaces::Never;
}

void zqUsbHardwareManager::swapPlaces()
{
    const auto standsAt = [](int place) {
        return [place](const auto& device) {
            return device->place == place;
        };
    };
    std::unique_lock lock(m_mutex);
    const auto first = std::find_if(m_devices.begin(), m_devices.end(), standsAt(zqPlaces::First));
    const auto second = std::find_if(m_devices.begin(), m_devices.end(), standsAt(zqPlaces::Second));
    if (second != m_devices.end())
        move(**second, zqPlaces::First);
    if (first != m_devices.end()) {
        move(**first, zqPlaces::Second);
        std::rotate(first, first + 1, m_devices.end()); // of several at the second place, each gets its turn
    }
    m_doubtful.reset();
    m_places.remember(m_devices);
    update();
    const int count = int(m_devices.size());
    lock.unlock();
    emit deviceCountChanged(count);
}

bool zqUsbHardwareManager::setPlace(int place)
{
    std::unique_lock lock(m_mutex);
    const auto device = std::exchange(m_doubtful, nullptr);
    if (!device)
        return false;
    if (place == zqPlaces::Second)
        m_places.confirm(*device);
    else
        move(*device, place);
    m_places.remember(m_devices);
    update();
    const int count = int(m_devices.size());
    lock.unlock();
    emit deviceCountChanged(count);
    return true;
}
