#include "zqLaserController.h"

#include "zqDataDispatcher.h"
#include "zqHardwareManager.h"

zqLaserController::zqLaserController(zqHardwareManager* hardware, zqDataDispatcher* dispatcher, QObject* parent)
    : QObject(parent)
    , m_hardware(hardware)
    , m_dispatcher(dispatcher)
{
    connect(hardware, &zqHardwareManager::deviceCountChanged, this, &zqLaserController::update_connectedDevices);
    connect(dispatcher, &zqDataDispatcher::activeChanged, this, &zqLaserController::update_isActive);
    update_connectedDevices(int(hardware->deviceCount()));
}

void zqLaserController::togglePlay()
{
    const bool isOn = !m_isActive;
    qInfo() << "Laser output " << isOn;
    m_hardware->setConnectedDevicesActive(isOn);
    m_dispatcher->setActiveTransfer(isOn);
}
