#pragma once

#include "zqProperty.h"

class zqDataDispatcher;
class zqHardwareManager;

/// The laser's main switch, for QML.
class zqLaserController : public QObject
{
    Q_OBJECT
    ZQ_READONLY_PROPERTY(int, connectedDevices, 0)
    /// Whether a projector stands at the second place: also when it is the only one.
    ZQ_READONLY_PROPERTY(bool, isSecondTaken, false)
    ZQ_READONLY_PROPERTY(bool, isActive, false)
public:
    zqLaserController(zqHardwareManager* hardware, zqDataDispatcher* dispatcher, QObject* parent = nullptr);

public slots:
    void togglePlay();
    /// Before anything that could bring the beam where it must not be.
    void switchOff();
    /// The projectors change places, in the dark.
    void swapPlaces();
    /// Answers `placeWanted` with a number of zqPlaces, and switches the laser on.
    void lightAt(int place);

signals:
    /// The laser stays off until the user has said where this projector stands.
    void placeWanted(const QString& serialNumber);

private:
    void onWentDark();

    zqHardwareManager* m_hardware = nullptr;
    zqDataDispatcher* m_dispatcher = nullptr;
};
