#pragma once

#include <QObject>

class zqAbstractDataWorker;
class zqBufferManager;
class zqHardwareManager;
class zqSimulatorEngine;
class zqUsbDataWorker;

/// Decides which output loop runs: the one for USB devices, or a second one for devices on the network.
class zqDataDispatcher : public QObject
{
    Q_OBJECT
public:
    zqDataDispatcher(zqHardwareManager* hardware, zqBufferManager* buffers, QObject* parent = nullptr);
    ~zqDataDispatcher() override;

    /// Not owned; null takes it out.
    void setAdditionalDataWorker(zqAbstractDataWorker* worker);
    /// Switches the laser. The second worker leads when it has active devices.
    void setActiveTransfer(bool active);
    bool isActiveTransfer() const;
    zqSimulatorEngine* simulatorEngine() const { return m_simulator; }

    void start();
    /// Output dark, data thread joined; nothing is sent afterwards.
    void stop();

signals:
    void activeChanged(bool active);
    /// See `zqAbstractDataWorker::awoke`.
    void awoke();

private:
    void watch(zqAbstractDataWorker* worker);
    void announce();

    bool m_isStarted = false;
    zqUsbDataWorker* m_usb = nullptr;
    zqAbstractDataWorker* m_additional = nullptr;
    zqSimulatorEngine* m_simulator = nullptr;
};
