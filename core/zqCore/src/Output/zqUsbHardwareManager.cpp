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
    for (const auto& device : m_attached)
        device->isLit = false;
    update();
}

void zqUsbHardwareManager::setExplicitActiveDevice(int place)
{
    std::lock_guard lock(m_mutex);
    m_explicitPlace = place;
    update();
}

bool zqUsbHardwareManager::rests(const zqUsbHardware& device) const
{
    const int place = m_explicitPlace == zqPlaces::None ? m_onlyPlace : m_explicitPlace;
    return device.isLit && place != zqPlaces::None && device.place != place;
}

/// Gives every projector the corrections of its place, and takes those out of the show that have no part in it. What is
/// meant for a place shines nowhere else, be it that nobody stands there: his cable may be out, or he came too late.
void zqUsbHardwareManager::update()
{
    for (const auto& device : m_devices) {
        device->setFilter(
            device->place == zqPlaces::First ? m_filters->hardwareFilter() : m_filters->hardwareFilter2());
        device->setActive(device->isLit && !rests(*device));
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

/// Those that rest beside an only one don't come back by themselves.
bool zqUsbHardwareManager::isAnyLit() const
{
    return std::any_of(m_devices.begin(), m_devices.end(), [this](const auto& device) {
        return device->isLit && (m_onlyPlace == zqPlaces::None || device->place == m_onlyPlace);
    });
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
    return std::any_of(m_devices.begin(), m_devices.end(), [this](const auto& device) { return rests(*device); })
        || std::any_of(
            m_missing.begin(), m_missing.end(), [this](const Missing& missing) { return rests(*missing.device); });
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
        const bool hasFirst = std::any_of(
            m_attached.begin(), m_attached.end(), [](const auto& device) { return device->place == zqPlaces::First; });
        // All others are at the second place: without Laser 1, any of them may be the only one.
        for (const auto& device : m_devices)
            device->isLit = !m_isOnlyFirst || hasFirst || device == m_devices.front();
        m_onlyPlace = m_isOnlyFirst && hasFirst ? zqPlaces::First : zqPlaces::None;
        m_places.remember(m_attached);
        update();
        return;
    }
    const QStringList serialNumbers = m_places.ask(m_attached);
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

static bool isAmong(const zqUsbHardwareManager::Devices& devices, const zqUsbHardware& device)
{
    return std::any_of(devices.begin(), devices.end(), [&](const auto& other) { return other->isSameDevice(device); });
}

void zqUsbHardwareManager::poll(bool isRetrying)
{
    // A projector that goes and comes within one look was away for a moment: it leaves first, and is taken back then.
    // But right after a call that failed at once, no cable can be back: another projector with that number came before,
    // and stood beside it.
    const bool mayBeBack = isRetrying || Clock::now() - m_setAt >= ShortestSlip;
    const bool hasMoved = m_hasMoved.exchange(false);
    const Devices known = controllers();
    Devices attached;
    Devices present;
    Devices arrived;
    for (const auto& device : quarrix::deviceManager().devices()) {
        const auto former = findController(m_attached, device);
        const bool isNew = former == m_attached.end();
        if (!isNew && (*former)->status() == zqHardware::Ready) {
            attached.push_back(*former);
            present.push_back(*former);
            continue;
        }
        const auto found = std::make_shared<zqUsbHardware>(device);
        attached.push_back(isNew ? found : *former);
        const bool hasFailed = attached.back()->status() == zqHardware::Failed;
        if ((!hasFailed || isRetrying) && found->setUp()) {
            found->setStatus(zqHardware::Ready);
            attached.back() = found;
            arrived.push_back(found);
            present.push_back(found);
        }
    }
    if (present == known && attached == m_attached)
        return;
    // While a hub restarts, a look takes its time.
    setTime(m_now + (Clock::now() - m_setAt));

    bool isOneLate = false;
    {
        std::lock_guard lock(m_mutex);
        m_devices = present;
        m_attached.swap(attached);
        if (hasMoved || m_hasMoved)
            m_places.doubt(); // the user didn't know yet which projectors were there
        if (!mayBeBack)
            takeBack(arrived);
        const Devices gone = leave(known, attached, mayBeBack);
        if (mayBeBack)
            takeBack(arrived);
        m_places.settle(m_attached, gone);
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
    if (m_missing.empty())
        return;
    const auto formerOf = [this](const auto& device) {
        return std::find_if(m_missing.begin(), m_missing.end(), [&](const Missing& missing) {
            return missing.device->isSameDevice(*device)
                || (missing.device->id() == device->id() && m_places.isKnown(*device, m_attached)
                    && !isAmong(missing.others, *device));
        });
    };
    const bool areAllBack = std::all_of(
        arrived.begin(), arrived.end(), [&](const auto& device) { return formerOf(device) != m_missing.end(); });
    // Those that can't be set up yet may be the others that are missing, unless they are too many.
    const auto waiting = std::count_if(m_attached.begin(), m_attached.end(), [this](const auto& device) {
        return device->status() == zqHardware::NotReady && !isAmong(m_missing.front().others, *device);
    });
    if (!areAllBack || arrived.size() + size_t(waiting) > m_missing.size()) {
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

/// The known projectors that can't be fed any more leave. Returns those of `before` that have gone, and may have stood
/// beside the ones that are here.
zqUsbHardwareManager::Devices zqUsbHardwareManager::leave(const Devices& known, const Devices& before, bool mayBeBack)
{
    const Devices& others = mayBeBack ? before : m_attached;
    for (const auto& device : known) {
        if (std::count(m_devices.begin(), m_devices.end(), device) > 0)
            continue;
        if (device->isLit)
            m_missing.push_back({device, m_now + LongestSlip, others});
        device->setActive(false);
    }

    Devices newcomers;
    std::copy_if(m_attached.begin(), m_attached.end(), std::back_inserter(newcomers),
        [&](const auto& device) { return !isAmong(before, *device); });
    // A projector that comes with its number is the same, plugged in anew. Whoever went before he told his may be any
    // that is back, or is still away.
    const auto isBack = [&](const zqUsbHardware& device) {
        if (device.isUnread())
            return !newcomers.empty() || !m_missing.empty();
        const bool hasJustFailed = !mayBeBack && device.status() == zqHardware::Failed;
        return !hasJustFailed && std::any_of(newcomers.begin(), newcomers.end(), [&](const auto& other) {
            return other->id() == device.id();
        });
    };
    Devices gone;
    std::copy_if(before.begin(), before.end(), std::back_inserter(gone),
        [&](const auto& device) { return !isAmong(m_attached, *device) && !isBack(*device); });
    if (!gone.empty()) {
        std::copy_if(m_attached.begin(), m_attached.end(), std::back_inserter(gone),
            [&](const auto& device) { return device->isUnread() && isAmong(others, *device); });
    }
    return gone;
}

void zqUsbHardwareManager::drop(const std::shared_ptr<zqUsbHardware>& device)
{
    // It may only have missed one call: nobody feeds it now, and its last sample would stay lit.
    device->goDark();
    leaveToMainThread([id = device->id()] { qWarning() << "Laser controller" << id << "doesn't answer any more"; });
    device->setStatus(zqHardware::Failed);
    // Nothing looks for more projectors while all is well: one that is found now has stood beside it.
    poll(false);
}

void zqUsbHardwareManager::darkenDropped()
{
    for (const auto& device : m_attached) {
        if (device->status() == zqHardware::Failed)
            device->goDark();
    }
}

void zqUsbHardwareManager::swapPlaces()
{
    std::unique_lock lock(m_mutex);
    m_places.swap(m_attached);
    m_hasMoved = true;
    update();
    const int count = int(m_devices.size());
    lock.unlock();
    emit deviceCountChanged(count);
}

bool zqUsbHardwareManager::setFirst(int index)
{
    std::unique_lock lock(m_mutex);
    if (!m_places.answer(m_attached, index))
        return false;
    m_hasMoved = true;
    update();
    const int count = int(m_devices.size());
    lock.unlock();
    emit deviceCountChanged(count);
    return true;
}
