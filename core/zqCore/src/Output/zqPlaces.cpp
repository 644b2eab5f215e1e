#include "zqPlaces.h"

#include "zqDiskWatch.h"
#include "zqMainThread.h"
#include "zqSettingsWrapper.h"
#include "zqUsbHardware.h"

#include <algorithm>
#include <iterator>
#include <utility>

static const QString LitKey = QStringLiteral("hardware/lit");
static const QString DoubtKey = QStringLiteral("hardware/isDoubtful");
/// Ahead of the list when no projector was Laser 1.
static const QString Nobody = QStringLiteral("-");

static bool isFirst(const std::shared_ptr<zqUsbHardware>& device)
{
    return device->place == zqPlaces::First;
}

static bool isReady(const std::shared_ptr<zqUsbHardware>& device)
{
    return device->status() == zqHardware::Ready;
}

static bool isUnread(const std::shared_ptr<zqUsbHardware>& device)
{
    return device->isUnread();
}

/// `first`: an index, or None.
static void setFirst(const zqPlaces::Devices& devices, int first)
{
    for (const auto& device : devices)
        device->place = first-- == 0 ? zqPlaces::First : zqPlaces::Second;
}

static int count(const zqPlaces::Devices& devices, const QString& serialNumber)
{
    return int(std::count_if(
        devices.begin(), devices.end(), [&](const auto& device) { return device->id() == serialNumber; }));
}

/// Some controllers have no serial number, and some makers give all of theirs the same.
static bool hasOwnNumber(const zqUsbHardware& device, const zqPlaces::Devices& devices)
{
    return !device.id().isEmpty() && count(devices, device.id()) == 1;
}

zqPlaces::zqPlaces()
    : m_lit(appSettings()->value(LitKey).toStringList())
    , m_isDoubtful(appSettings()->value(DoubtKey).toBool())
{
    // No other file than that of the settings has been read by now: the list may be older than the last swap.
    if (m_lit.size() > 1 && !zqDiskWatch::instance()->damagedFiles().isEmpty())
        doubt();
}

bool zqPlaces::isKnown(const zqUsbHardware& device, const Devices& devices) const
{
    return hasOwnNumber(device, devices) && m_lit.count(device.id()) == 1 && !m_shared.contains(device.id());
}

void zqPlaces::settle(const Devices& devices, const Devices& gone)
{
    for (const auto& device : devices) {
        if (!device->isLit)
            device->place = !isKnown(*device, devices) ? None : device->id() == m_lit.front() ? First : Second;
    }
    for (const auto& device : devices) {
        if (device->place == None)
            device->place = !isReady(device) || std::any_of(devices.begin(), devices.end(), isFirst) ? Second : First;
    }

    // Beside a stranger, the others may have moved. Whoever hasn't told his number yet may be none.
    Devices together = gone;
    std::remove_copy_if(devices.begin(), devices.end(), std::back_inserter(together), isUnread);
    for (const auto& device : together) {
        if (!hasOwnNumber(*device, together))
            m_shared.insert(device->id());
    }
    const bool isStrangerAmong = together.size() > 1 && !areAllKnown(together);
    if (isStrangerAmong)
        doubt();
    m_word = isClear(devices) ? Word::Given : Word::Needed;
}

void zqPlaces::doubt()
{
    if (!std::exchange(m_isDoubtful, true))
        save();
}

bool zqPlaces::areAllKnown(const Devices& devices) const
{
    return std::all_of(devices.begin(), devices.end(), [&](const auto& device) { return isKnown(*device, devices); });
}

/// Whether the list tells where each projector stands.
bool zqPlaces::isClear(const Devices& devices) const
{
    if (std::none_of(devices.begin(), devices.end(), isReady) || m_isDoubtful)
        return false;
    if (m_lit.size() <= 1 && devices.size() == 1)
        return true; // the only one, or its spare
    const QString& first = m_lit.front();
    return areAllKnown(devices) && (first == Nobody || count(devices, first) == 1);
}

QStringList zqPlaces::ask(const Devices& devices)
{
    const bool canAnyShine = std::any_of(devices.begin(), devices.end(), isReady);
    m_word = canAnyShine ? Word::Awaited : Word::Needed;
    if (!canAnyShine)
        return {};
    // Whoever hasn't told his number yet may have that of a newcomer.
    const bool areAllRead = std::none_of(devices.begin(), devices.end(), isUnread);
    QStringList serialNumbers;
    for (const auto& device : devices) {
        const bool isTold = areAllRead ? hasOwnNumber(*device, devices) : isKnown(*device, devices);
        serialNumbers.append(isTold ? device->id() : QString());
    }
    return serialNumbers;
}

bool zqPlaces::answer(const Devices& devices, int first)
{
    if (m_word != Word::Awaited)
        return false;
    setFirst(devices, first);
    m_word = Word::Given;
    return true;
}

void zqPlaces::swap(const Devices& devices)
{
    Devices ready;
    std::copy_if(devices.begin(), devices.end(), std::back_inserter(ready), isReady);
    if (ready.empty())
        return;
    const auto first = std::find_if(ready.begin(), ready.end(), isFirst);
    const int next = first == ready.end() ? 0 : int(first - ready.begin()) + 1;
    setFirst(ready, ready.size() == 1 ? next : next % int(ready.size()));
    if (areKnown() && ready.size() == devices.size()) {
        remember(devices);
        return;
    }
    // The user meant other projectors than those on the list, or didn't see all of them.
    m_word = Word::Needed;
    doubt();
}

void zqPlaces::remember(const Devices& devices)
{
    QStringList lit(Nobody);
    for (const auto& device : devices) {
        if (isFirst(device))
            lit.front() = device->id();
        else
            lit.append(device->id());
    }
    // A projector that rests today keeps its place.
    if (!m_isDoubtful && areAllKnown(devices) && lit.front() == m_lit.front())
        return;
    // A number that two projectors have had belongs to neither. And once two were lit, another one is no spare for an
    // only projector.
    for (const QString& serialNumber : std::as_const(m_lit)) {
        if (lit.count(serialNumber) < m_lit.count(serialNumber) && m_lit.count(serialNumber) > 1)
            lit.append(serialNumber);
    }
    if (lit.size() == 1 && m_lit.size() > 1)
        lit.append(QString());
    m_lit = lit;
    m_isDoubtful = false;
    save();
}

void zqPlaces::save() const
{
    leaveToMainThread([lit = m_lit, isDoubtful = m_isDoubtful] {
        appSettings()->setValue(LitKey, lit);
        appSettings()->setValue(DoubtKey, isDoubtful);
    });
}
