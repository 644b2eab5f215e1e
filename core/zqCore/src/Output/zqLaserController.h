#pragma once

#include "zqProperty.h"

class zqDataDispatcher;
class zqHardwareManager;

/// The laser's main switch, for QML.
class zqLaserController : public QObject
{
    Q_OBJECT
    ZQ_READONLY_PROPERTY(int, connectedDevices, 0)
    /// Whether the second projector's power limit and dead zones hold for any: also when it is the only one left.
    ZQ_READONLY_PROPERTY(bool, hasSecondLimits, false)
    ZQ_READONLY_PROPERTY(bool, isActive, false)
public:
    zqLaserController(zqHardwareManager* hardware, zqDataDispatcher* dispatcher, QObject* parent = nullptr);

public slots:
    void togglePlay();

private:
    void updateSecondLimits();

    zqHardwareManager* m_hardware = nullptr;
    zqDataDispatcher* m_dispatcher = nullptr;
};
