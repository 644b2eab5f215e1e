#pragma once

#include "zqAbstractHardwareManager.h"

#include <atomic>
#include <mutex>

class zqFilterManager;
class zqUsbHardwareManager;

/// All output devices, over the families.
class zqHardwareManager : public QObject
{
    Q_OBJECT
public:
    explicit zqHardwareManager(zqFilterManager* filters, QObject* parent = nullptr);

    /// Not owned.
    void addHardwareManager(zqAbstractHardwareManager* family);
    void removeHardwareManager(zqAbstractHardwareManager* family);
    zqUsbHardwareManager* usb() const { return m_usb; }
    zqFilterManager* filters() const { return m_filters; }

    unsigned deviceCount() const { return m_deviceCount; }
    zqHardwareList devices() const;
    bool isAnyActive() const;
    void setConnectedDevicesActive(bool active);
    void setExplicitActiveDevice(int place);

signals:
    void deviceCountChanged(unsigned count);

private:
    void recount();

    zqFilterManager* m_filters = nullptr;
    mutable std::mutex m_mutex;
    std::vector<zqAbstractHardwareManager*> m_families;
    zqUsbHardwareManager* m_usb = nullptr;
    std::atomic<unsigned> m_deviceCount{0};
};
