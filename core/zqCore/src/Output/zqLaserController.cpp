#include "zqLaserController.h"

#include "zqDataDispatcher.h"
#include "zqHardwareManager.h"
#include "zqUsbHardwareManager.h"

zqLaserController::zqLaserController(zqHardwareManager* hardware, zqDataDispatcher* dispatcher, QObject* parent)
    : QObject(parent)
    , m_hardware(hardware)
    , m_dispatcher(dispatcher)
{
    connect(hardware, &zqHardwareManager::deviceCountChanged, this, &zqLaserController::update_connectedDevices);
    const auto updatePlaces = [this] {
        update_isSecondTaken(m_hardware->usb()->isTaken(zqPlaces::Second));
        emit placesChanged();
    };
    connect(hardware->usb(), &zqUsbHardwareManager::deviceCountChanged, this, updatePlaces);
    connect(hardware->usb(), &zqUsbHardwareManager::wentDark, this, &zqLaserController::onWentDark);
    connect(hardware->usb(), &zqUsbHardwareManager::firstWanted, this, &zqLaserController::firstWanted);
    connect(dispatcher, &zqDataDispatcher::activeChanged, this, &zqLaserController::update_isActive);
    connect(dispatcher, &zqDataDispatcher::awoke, this, &zqLaserController::switchOff);
    update_connectedDevices(int(hardware->deviceCount()));
    updatePlaces();
}

bool zqLaserController::isAnyResting() const
{
    return m_hardware->usb()->isAnyResting();
}

void zqLaserController::togglePlay()
{
    const bool isOn = !m_isActive;
    m_hardware->setConnectedDevicesActive(isOn);
    m_dispatcher->setActiveTransfer(isOn);
    qInfo() << "Laser output " << isOn; // last: a disk that stalls holds no darkness up
}

void zqLaserController::switchOff()
{
    if (m_isActive)
        togglePlay();
}

/// The last projector has been away for too long: the next one waits for the user. Those on the network go on.
void zqLaserController::onWentDark()
{
    if (!m_hardware->isAnyActive() && !m_hardware->usb()->isOn())
        switchOff();
}

void zqLaserController::swapPlaces()
{
    switchOff();
    m_hardware->usb()->swapPlaces();
}

void zqLaserController::lightWithFirst(int index)
{
    switchOff();
    if (m_hardware->usb()->setFirst(index))
        togglePlay();
}
