#include "zqPlaces.h"

#include "zqMainThread.h"
#include "zqSettingsWrapper.h"
#include "zqUsbHardware.h"

#include <algorithm>

static const QString Key = QStringLiteral("hardware/places");
static const QString ConfirmedKey = QStringLiteral("hardware/confirmed");
/// Of versions that gave the place by the order in which the projectors had first come.
static const QString FormerOrderKey = QStringLiteral("hardware/seniority");
static const QString FormerSecondsKey = QStringLiteral("hardware/seconds");

zqPlaces::zqPlaces()
{
    for (const QString& line : appSettings()->value(Key).toStringList()) {
        const int place = line.section(' ', 1, 1).toInt();
        if (place == First || place == Second)
            m_stays.push_back({line.section(' ', 2), place, line.section(' ', 0, 0).toInt()});
    }
    if (m_stays.empty())
        readFormerVersions();
    m_confirmed = appSettings()->value(ConfirmedKey).toStringList();
    m_confirmed.removeAll({}); // one without a number could be any by now
}

void zqPlaces::readFormerVersions()
{
    const QString first = appSettings()->value(FormerOrderKey).toStringList().value(0);
    if (!first.isNull())
        m_stays.push_back({first, First, InFormerVersions});
    for (const QString& id : appSettings()->value(FormerSecondsKey).toStringList()) {
        if (id != first)
            m_stays.push_back({id, Second, InFormerVersions});
    }
}

void zqPlaces::settle(const Devices& devices) const
{
    for (const Stay& stay : m_stays) {
        const auto isWaiting = [&](const auto& device) {
            return device->place == None && device->id() == stay.id;
        };
        const auto isInTheWay = [&](const auto& device) {
            return device->place == stay.place && (device->shoneAt > stay.time || device->id() == stay.id);
        };
        const auto owner = std::find_if(devices.begin(), devices.end(), isWaiting);
        if (owner == devices.end() || std::any_of(devices.begin(), devices.end(), isInTheWay))
            continue;
        for (const auto& device : devices) {
            if (device->place == stay.place && device->shoneAt < stay.time) {
                device->place = None;
                device->shoneAt = Never;
            }
        }
        (*owner)->place = stay.place;
        (*owner)->shoneAt = stay.time;
    }

    for (const auto& stranger : devices) {
        const auto isFirst = [](const auto& device) {
            return device->place == First;
        };
        if (stranger->place == None)
            stranger->place = std::any_of(devices.begin(), devices.end(), isFirst) ? Second : First;
    }
}

void zqPlaces::remember(const Devices& devices)
{
    const int newest = m_stays.empty() ? InFormerVersions : m_stays.front().time;
    const auto isKnown = [=](const auto& device) {
        return device->shoneAt == newest && newest != InFormerVersions;
    };
    if (std::all_of(devices.begin(), devices.end(), isKnown))
        return;

    std::vector<Stay> stays;
    for (const auto& device : devices) {
        device->shoneAt = newest + 1;
        stays.push_back({device->id(), device->place, device->shoneAt});
    }
    std::copy_if(m_stays.begin(), m_stays.end(), std::back_inserter(stays), [&](const Stay& stay) {
        return std::none_of(
            devices.begin(), devices.end(), [&](const auto& device) { return device->id() == stay.id; });
    });
    m_stays.swap(stays);
    save();
}

std::shared_ptr<zqUsbHardware> zqPlaces::findDoubtful(const Devices& devices)
{
    if (devices.empty())
        return nullptr;
    QStringList absent = m_confirmed;
    for (const auto& device : devices)
        absent.removeOne(device->id());
    const bool isFirstTaken
        = std::any_of(devices.begin(), devices.end(), [](const auto& device) { return device->place == First; });
    if (isFirstTaken || !absent.isEmpty())
        forgetAnswers();
    if (isFirstTaken)
        return nullptr;

    QStringList confirmed = m_confirmed;
    const auto doubtful = std::find_if(
        devices.begin(), devices.end(), [&](const auto& device) { return !confirmed.removeOne(device->id()); });
    return doubtful == devices.end() ? nullptr : *doubtful;
}

void zqPlaces::confirm(const zqUsbHardware& device)
{
    m_confirmed.append(device.id());
    save();
}

void zqPlaces::forgetAnswers()
{
    if (m_confirmed.isEmpty())
        return;
    m_confirmed.clear();
    save();
}

void zqPlaces::save() const
{
    QStringList lines;
    for (const Stay& stay : m_stays)
        lines.append(QString("%1 %2 %3").arg(stay.time).arg(stay.place).arg(stay.id));
    leaveToMainThread([lines, confirmed = m_confirmed] {
        appSettings()->setValue(Key, lines);
        appSettings()->setValue(ConfirmedKey, confirmed);
    });
}
