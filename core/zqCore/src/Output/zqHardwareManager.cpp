#include "zqHardwareManager.h"

#include "zqHardware.h"
#include "zqUsbHardwareManager.h"

#include <algorithm>

zqHardwareManager::zqHardwareManager(zqFilterManager* filters, QObject* parent)
    : QObject(parent)
    , m_filters(filters)
    , m_usb(new zqUsbHardwareManager(filters, this))
{
    addHardwareManager(m_usb);
}

void zqHardwareManager::addHardwareManager(zqAbstractHardwareManager* family)
{
    {
        std::lock_guard lock(m_mutex);
        m_families.push_back(family);
    }
    // Direct: a family may lose a device on its data thread, and the count is right at once.
    connect(family, &zqAbstractHardwareManager::deviceCountChanged, this, &zqHardwareManager::recount,
        Qt::DirectConnection);
    recount();
}

void zqHardwareManager::removeHardwareManager(zqAbstractHardwareManager* family)
{
    family->disconnect(this);
    {
        std::lock_guard lock(m_mutex);
        m_families.erase(std::remove(m_families.begin(), m_families.end(), family), m_families.end());
    }
    recount();
}

zqHardwareList zqHardwareManager::devices() const
{
    std::lock_guard lock(m_mutex);
    zqHardwareList all;
    for (const zqAbstractHardwareManager* family : m_families) {
        for (auto& device : family->devices())
            all.push_back(std::move(device));
    }
    return all;
}

bool zqHardwareManager::isAnyActive() const
{
    const zqHardwareList all = devices();
    return std::any_of(all.begin(), all.end(), [](const auto& device) { return device->isActive(); });
}

void zqHardwareManager::setConnectedDevicesActive(bool active)
{
    std::lock_guard lock(m_mutex);
    for (zqAbstractHardwareManager* family : m_families)
        family->setConnectedDevicesActive(active);
}

void zqHardwareManager::setExplicitActiveDevice(int place)
{
    std::lock_guard lock(m_mutex);
    for (zqAbstractHardwareManager* family : m_families)
        family->setExplicitActiveDevice(place);
}

void zqHardwareManager::recount()
{
    const unsigned count = unsigned(devices().size());
    if (m_deviceCount.exchange(count) != count)
        emit deviceCountChanged(count);
}
