#include "zqUsbHardwareManager.h"

#include "zqFilterManager.h"
#include "zqSettingsWrapper.h"
#include "zqUsbHardware.h"

#include <QDebug>

#include <algorithm>
#include <iterator>

static const QString SeniorityKey = QStringLiteral("hardware/seniority");
static const QString SecondsKey = QStringLiteral("hardware/seconds");

zqUsbHardwareManager::zqUsbHardwareManager(zqFilterManager* filters, QObject* parent)
    : zqAbstractHardwareManager(parent)
    , m_filters(filters)
    , m_seen(appSettings()->value(SeniorityKey).toStringList())
    , m_seconds(appSettings()->value(SecondsKey).toStringList())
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
    m_isActive = active;
    updateActive();
    if (!active) {
        m_lit.clear();
        m_litAsFirst.clear();
    }
    assignFilters();
}

void zqUsbHardwareManager::setExplicitActiveDevice(int index)
{
    std::lock_guard lock(m_mutex);
    m_explicitDevice = index;
    updateActive();
}

void zqUsbHardwareManager::updateActive()
{
    const bool isExplicit = m_explicitDevice >= 0 && m_explicitDevice < int(m_devices.size());
    for (int i = 0; i < int(m_devices.size()); i++)
        m_devices[size_t(i)]->setActive(m_isActive && (!isExplicit || i == m_explicitDevice));
}

bool zqUsbHardwareManager::hasActiveDevices() const
{
    std::lock_guard lock(m_mutex);
    return std::any_of(m_devices.begin(), m_devices.end(), [](const auto& device) { return device->isActive(); });
}

bool zqUsbHardwareManager::isOneMissing() const
{
    std::lock_guard lock(m_mutex);
    return m_lit.size() > int(m_devices.size());
}

zqUsbHardwareManager::Devices zqUsbHardwareManager::receivers() const
{
    std::lock_guard lock(m_mutex);
    Devices active;
    std::copy_if(m_devices.begin(), m_devices.end(), std::back_inserter(active),
        [](const auto& device) { return device->isActive(); });
    return active;
}

void zqUsbHardwareManager::poll()
{
    const auto attached = quarrix::deviceManager().devices();
    const auto isGone = [&](const auto& known) {
        return std::none_of(
            attached.begin(), attached.end(), [&](const auto& device) { return known->isDevice(device); });
    };
    m_dropped.erase(std::remove_if(m_dropped.begin(), m_dropped.end(), isGone), m_dropped.end());

    const Devices known = controllers();
    Devices now;
    std::remove_copy_if(known.begin(), known.end(), std::back_inserter(now), isGone);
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
        now.push_back(found);
    }
    sortBySeniority(now);
    if (now == known)
        return;

    {
        std::lock_guard lock(m_mutex);
        m_devices = now;
        updateActive();
        assignFilters();
    }
    emit deviceCountChanged(int(now.size()));
}

/// A projector that was unplugged gets its old place back, and with it its own corrections and dead zones; after a new
/// start of the program, too.
void zqUsbHardwareManager::sortBySeniority(Devices& devices)
{
    for (const auto& device : devices)
        remember(device->id(), m_seen, SeniorityKey);
    std::stable_sort(devices.begin(), devices.end(),
        [this](const auto& a, const auto& b) { return m_seen.indexOf(a->id()) < m_seen.indexOf(b->id()); });
}

/// Settings are written on the main thread.
void zqUsbHardwareManager::remember(const QString& serialNumber, QStringList& list, const QString& key)
{
    if (list.contains(serialNumber))
        return;
    list.append(serialNumber);
    const auto save = [key, list] {
        appSettings()->setValue(key, list);
    };
    QMetaObject::invokeMethod(this, save, Qt::QueuedConnection);
}

void zqUsbHardwareManager::drop(const std::shared_ptr<zqUsbHardware>& device)
{
    qWarning() << "Laser controller" << device->id() << "doesn't answer any more";
    // It may only have missed one call: nobody feeds it now, and its last sample would stay lit.
    device->goDark();
    m_dropped.push_back(device);
    device->setActive(false);
    device->setStatus(zqHardware::Failed);

    int count = 0;
    {
        std::lock_guard lock(m_mutex);
        const auto place = std::find(m_devices.begin(), m_devices.end(), device);
        if (place == m_devices.end())
            return;
        if (place - m_devices.begin() == m_explicitDevice)
            m_explicitDevice = -1;
        m_devices.erase(place);
        updateActive();
        assignFilters();
        count = int(m_devices.size());
    }
    emit deviceCountChanged(count);
}

void zqUsbHardwareManager::darkenDropped()
{
    for (const auto& device : m_dropped)
        device->goDark();
}

/// The first projector has a correction of its own, all others share the second one. But one that changes its place
/// still shines at the same people. So the second one's limits hold for every projector that ever stood there, also
/// when it is alone after a new start; the first one's for a projector that moves back, until the laser is switched
/// off.
void zqUsbHardwareManager::assignFilters()
{
    zqHardwareFilter* first = m_filters->hardwareFilter();
    zqHardwareFilter* second = m_filters->hardwareFilter2();
    for (const auto& device : m_devices) {
        if (m_isActive)
            m_lit.insert(device->id());
        if (device == m_devices.front()) {
            device->setLimits(m_seconds.contains(device->id()) ? second : nullptr);
            device->setFilter(first);
            if (m_isActive)
                m_litAsFirst.insert(device->id());
        } else {
            device->setLimits(m_litAsFirst.contains(device->id()) ? first : nullptr);
            device->setFilter(second);
            remember(device->id(), m_seconds, SecondsKey);
        }
    }
}
