#include "zqUsbHardwareManager.h"

#include "zqFilterManager.h"
#include "zqMainThread.h"
#include "zqUsbHardware.h"

#include <QDebug>

#include <algorithm>
#include <iterator>
#include <utility>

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

/// Gives every projector the corrections of its place, and takes those out of the show that have no part in it. What is
/// meant for a place shines nowhere else, be it that nobody stands there: his cable may be out, or he came too late.
void zqUsbHardwareManager::update()
{
    for (const auto& device : m_devices) {
        device->setFilter(
            device->place == zqPlaces::First ? m_filters->hardwareFilter() : m_filters->hardwareFilter2());
        device->setActive(device->isLit && (m_explicitPlace == zqPlaces::None || device->place == m_explicitPlace));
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

bool zqUsbHardwareManager::isAnyResting() const
{
    std::lock_guard lock(m_mutex);
    const auto rests = [this](const auto& device) {
        return m_explicitPlace != zqPlaces::None && device->isLit && device->place != m_explicitPlace;
    };
    return std::any_of(m_devices.begin(), m_devices.end(), rests)
        || std::any_of(
            m_missing.begin(), m_missing.end(), [&](const Missing& missing) { return rests(missing.device); });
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
    if (m_places.areKnown()) {
        for (const auto& device : m_devices)
            device->isLit = true;
        m_places.remember(m_devices);
        update();
        return;
    }
    const QStringList serialNumbers = m_places.ask(m_devices);
    lock.unlock();
    emit wentDark();
    if (!serialNumbers.isEmpty())
        emit firstWanted(serialNumbers);
}

void zqUsbHardwareManager::setTime(Clock::time_point now)
{
    m_now = now;
    m_setAt = Clock::now();
    std::unique_lock lock(m_mutex);
    const bool wasOn = !m_missing.empty() || isAnyLit();
    const auto isLate = [now](const Missing& missing) {
        return now > missing.until;
    };
    m_missing.erase(std::remove_if(m_missing.begin(), m_missing.end(), isLate), m_missing.end());
    const bool isOver = wasOn && m_missing.empty() && !isAnyLit();
    lock.unlock();
    if (isOver)
        emit wentDark();
}

/// The one that is this device, or the end.
static auto findController(
    const zqUsbHardwareManager::Devices& controllers, const std::shared_ptr<quarrix::Device>& device)
{
    return std::find_if(
        controllers.begin(), controllers.end(), [&](const auto& controller) { return controller->isDevice(device); });
}

void zqUsbHardwareManager::poll(bool isRetrying)
{
    // A projector that goes and comes within one look was away for a moment: it leaves first, and is taken back then.
    // But right after a call that failed at once, no cable can be back: another projector with that number came before,
    // and stood beside it.
    const bool mayBeBack = isRetrying || Clock::now() - m_setAt >= ShortestSlip;
    const bool hasMoved = m_hasMoved.exchange(false);
    const Devices known = controllers();
    Devices present;
    Devices arrived;
    Devices dropped; // still
    for (const auto& device : quarrix::deviceManager().devices()) {
        const auto former = findController(known, device);
        if (former != known.end() && (*former)->status() == zqHardware::Ready) {
            present.push_back(*former);
            continue;
        }
        const auto failed = findController(m_dropped, device);
        const auto found = std::make_shared<zqUsbHardware>(device);
        if ((failed == m_dropped.end() || isRetrying) && found->setUp()) {
            found->setStatus(zqHardware::Ready);
            arrived.push_back(found);
            present.push_back(found);
        } else if (failed != m_dropped.end()) {
            dropped.push_back(*failed);
        }
    }
    m_dropped = dropped;
    if (present == known)
        return;
    // While a hub restarts, a look takes its time.
    setTime(m_now + (Clock::now() - m_setAt));

    bool isOneLate = false;
    {
        std::lock_guard lock(m_mutex);
        m_devices = present;
        if (hasMoved || m_hasMoved)
            m_places.doubt(); // the user didn't know yet which projectors were there
        if (!mayBeBack)
            takeBack(arrived);
        const Devices gone = leave(known, arrived, mayBeBack);
        if (mayBeBack)
            takeBack(arrived);
        m_places.settle(m_devices, gone);
        update();
        isOneLate = isAnyLit()
            && std::any_of(arrived.begin(), arrived.end(), [](const auto& device) { return !device->isLit; });
    }
    emit deviceCountChanged(int(present.size()));
    if (isOneLate)
        emit cameTooLate();
}

/// A projector that was lit a moment ago goes on at its place, if it only missed a call, or if its serial number tells
/// that it is the same. Once another one has come, it may stand elsewhere, and waits for the user.
void zqUsbHardwareManager::takeBack(const Devices& arrived)
{
    const auto formerOf = [this](const auto& device) {
        return std::find_if(m_missing.begin(), m_missing.end(), [&](const Missing& missing) {
            return missing.device->isSameDevice(*device)
                || (missing.device->id() == device->id() && m_places.isKnown(*device, m_devices));
        });
    };
    const bool areAllBack = std::all_of(
        arrived.begin(), arrived.end(), [&](const auto& device) { return formerOf(device) != m_missing.end(); });
    if (!areAllBack) {
        for (Missing& missing : m_missing)
            missing.until = m_now; // the next turn tells whether the show is over
        return;
    }
    for (const auto& device : arrived) {
        const auto former = formerOf(device);
        device->place = former->device->place;
        device->isLit = true;
        m_missing.erase(former);
    }
}

/// The known projectors that aren't here any more leave. Returns those that may have stood beside the ones that came.
zqUsbHardwareManager::Devices zqUsbHardwareManager::leave(const Devices& known, const Devices& arrived, bool mayBeBack)
{
    Devices gone;
    for (const auto& device : known) {
        if (std::count(m_devices.begin(), m_devices.end(), device) > 0)
            continue;
        if (device->isLit)
            m_missing.push_back({device, m_now + LongestSlip});
        device->setActive(false);
        // A projector that comes with its number is the same, plugged in anew.
        const bool hasJustFailed = !mayBeBack && device->status() == zqHardware::Failed;
        if (hasJustFailed || std::none_of(arrived.begin(), arrived.end(), [&](const auto& other) {
                return other->id() == device->id();
            }))
            gone.push_back(device);
    }
    return gone;
}

void zqUsbHardwareManager::drop(const std::shared_ptr<zqUsbHardware>& device)
{
    // It may only have missed one call: nobody feeds it now, and its last sample would stay lit.
    device->goDark();
    leaveToMainThread([id = device->id()] { qWarning() << "Laser controller" << id << "doesn't answer any more"; });
    device->setStatus(zqHardware::Failed);
    m_dropped.push_back(device);
    // Nothing looks for more projectors while all is well: one that is found now has stood beside it.
    poll(false);
}

void zqUsbHardwareManager::darkenDropped()
{
    for (const auto& device : m_dropped)
        device->goDark();
}

void zqUsbHardwareManager::swapPlaces()
{
    std::unique_lock lock(m_mutex);
    m_places.swap(m_devices);
    m_hasMoved = true;
    update();
    const int count = int(m_devices.size());
    lock.unlock();
    emit deviceCountChanged(count);
}

bool zqUsbHardwareManager::setFirst(int index)
{
    std::unique_lock lock(m_mutex);
    if (!m_places.answer(m_devices, index))
        return false;
    m_hasMoved = true;
    update();
    const int count = int(m_devices.size());
    lock.unlock();
    emit deviceCountChanged(count);
    return true;
}
