#include "zqPlaces.h"

#include "zqDiskWatch.h"
#include "zqMainThread.h"
#include "zqSettingsWrapper.h"
#include "zqUsbHardware.h"

#include <algorithm>
#include <utility>

static const QString LitKey = QStringLiteral("hardware/lit");
static const QString DoubtKey = QStringLiteral("hardware/isDoubtful");
/// Ahead of the list when no projector was Laser 1.
static const QString Nobody = QStringLiteral("-");

static bool isFirst(const std::shared_ptr<zqUsbHardware>& device)
{
    return device->place == zqPlaces::First;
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
    return hasOwnNumber(device, devices) && m_lit.count(device.id()) == 1;
}

void zqPlaces::settle(const Devices& devices, const Devices& gone)
{
    for (const auto& device : devices) {
        if (!device->isLit)
            device->place = !isKnown(*device, devices) ? None : device->id() == m_lit.front() ? First : Second;
    }
    for (const auto& device : devices) {
        if (device->place == None)
            device->place = std::any_of(devices.begin(), devices.end(), isFirst) ? Second : First;
    }

    // Beside a stranger, the others may have moved.
    Devices together = devices;
    together.insert(together.end(), gone.begin(), gone.end());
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
    if (devices.empty() || m_isDoubtful)
        return false;
    if (m_lit.size() <= 1 && devices.size() == 1)
        return true; // the only one, or its spare
    const QString& first = m_lit.front();
    return areAllKnown(devices) && (first == Nobody || count(devices, first) == 1);
}

QStringList zqPlaces::ask(const Devices& devices)
{
    m_word = devices.empty() ? Word::Needed : Word::Awaited;
    QStringList serialNumbers;
    for (const auto& device : devices)
        serialNumbers.append(hasOwnNumber(*device, devices) ? device->id() : QString());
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
    if (devices.empty())
        return;
    const auto first = std::find_if(devices.begin(), devices.end(), isFirst);
    const int next = first == devices.end() ? 0 : int(first - devices.begin()) + 1;
    setFirst(devices, devices.size() == 1 ? next : next % int(devices.size()));
    if (areKnown())
        remember(devices);
    else
        doubt(); // the user meant other projectors than those on the list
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
