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
    connect(hardware, &zqHardwareManager::deviceCountChanged, this, &zqLaserController::update_connectedDevices);
    connect(hardware, &zqHardwareManager::deviceCountChanged, this, &zqLaserController::updateSecondLimits);
    // Also when one projector takes the place of another.
    connect(hardware->usb(), &zqUsbHardwareManager::deviceCountChanged, this, &zqLaserController::updateSecondLimits);
    connect(dispatcher, &zqDataDispatcher::activeChanged, this, &zqLaserController::update_isActive);
    update_connectedDevices(int(hardware->deviceCount()));
    updateSecondLimits();
}

void zqLaserController::updateSecondLimits()
{
    const zqHardwareList devices = m_hardware->devices();
    update_hasSecondLimits(devices.size() > 1 || (devices.size() == 1 && devices.front()->limits()));
}

void zqLaserController::togglePlay()
{
    const bool isOn = !m_isActive;
    qInfo() << "Laser output " << isOn;
    m_hardware->setConnectedDevicesActive(isOn);
    m_dispatcher->setActiveTransfer(isOn);
}
