#include "zqNetworkHardwareManager.h"

#include "zqCompressedSample.h"

#include <algorithm>

zqNetworkHardwareManager::zqNetworkHardwareManager(quint16 port, QObject* parent)
    : zqAbstractHardwareManager(parent)
    , m_port(port)
{
}

int zqNetworkHardwareManager::deviceCount() const
{
    std::lock_guard lock(m_mutex);
    return int(m_devices.size());
}

zqHardwareList zqNetworkHardwareManager::devices() const
{
    std::lock_guard lock(m_mutex);
    return {m_devices.begin(), m_devices.end()};
}

void zqNetworkHardwareManager::setConnectedDevicesActive(bool active)
{
    std::lock_guard lock(m_mutex);
    for (const auto& device : m_devices) {
        if (device->status() == zqHardware::Ready)
            device->setActive(active);
    }
}

bool zqNetworkHardwareManager::hasActiveNetworkDevices() const
{
    std::lock_guard lock(m_mutex);
    return std::any_of(m_devices.begin(), m_devices.end(),
        [](const auto& device) { return device->isActive() && device->status() == zqHardware::Ready; });
}

bool zqNetworkHardwareManager::hasHost(const QHostAddress& address) const
{
    std::lock_guard lock(m_mutex);
    return std::any_of(m_devices.begin(), m_devices.end(), [&](const auto& device) { return device->isHost(address); });
}

void zqNetworkHardwareManager::sendNetworkData(const zqCompressedSample* samples, unsigned count)
{
    std::lock_guard lock(m_mutex);
    for (const auto& device : m_devices) {
        if (device->isActive())
            device->send(reinterpret_cast<const char*>(samples), qint64(count * sizeof *samples));
    }
}

void zqNetworkHardwareManager::closeSockets()
{
    std::lock_guard lock(m_mutex);
    for (const auto& device : m_devices)
        device->close();
}

void zqNetworkHardwareManager::connectToHost(const QString& address)
{
    int count = 0;
    {
        std::lock_guard lock(m_mutex);
        if (std::any_of(m_devices.begin(), m_devices.end(),
                [&](const auto& device) { return device->addressText() == address; }))
            return;
        m_devices.push_back(std::make_shared<zqNetworkHardware>(address, m_port));
        count = int(m_devices.size());
    }
    emit deviceCountChanged(count);
}
