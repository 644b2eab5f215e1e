#include "zqLaserController.h"

#include "zqDataDispatcher.h"
#include "zqHardware.h"
#include "zqHardwareManager.h"
#include "zqUsbHardwareManager.h"

zqLaserController::zqLaserController(zqHardwareManager* hardware, zqDataDispatcher* dispatcher, QObject* parent)
    : QObject(parent)
    , m_hardware(hardware)
    , m_dispatcher(dispatcher)
{
    connect(hardware, &zqHardwareManager::deviceCountChanged, this, &zqLaserController::updateDevices);
    // Also when one projector takes the place of another.
    connect(hardware->usb(), &zqUsbHardwareManager::deviceCountChanged, this, &zqLaserController::updateDevices);
    connect(dispatcher, &zqDataDispatcher::activeChanged, this, &zqLaserController::update_isActive);
    updateDevices();
}

void zqLaserController::updateDevices()
{
    const zqHardwareList devices = m_hardware->devices();
    update_hasSecondLimits(devices.size() > 1 || (devices.size() == 1 && devices.front()->limits()));
    update_connectedDevices(int(devices.size()));
}

void zqLaserController::togglePlay()
{
    const bool isOn = !m_isActive;
    qInfo() << "Laser output " << isOn;
    m_hardware->setConnectedDevicesActive(isOn);
    m_dispatcher->setActiveTransfer(isOn);
}
