#pragma once

#include "zqProperty.h"

class zqDataDispatcher;
class zqHardwareManager;

/// The laser's main switch, for QML.
class zqLaserController : public QObject
{
    Q_OBJECT
    ZQ_READONLY_PROPERTY(int, connectedDevices, 0)
    ZQ_READONLY_PROPERTY(bool, isActive, false)
public:
    zqLaserController(zqHardwareManager* hardware, zqDataDispatcher* dispatcher, QObject* parent = nullptr);

public slots:
    void togglePlay();

private:
    zqHardwareManager* m_hardware = nullptr;
    zqDataDispatcher* m_dispatcher = nullptr;
};
