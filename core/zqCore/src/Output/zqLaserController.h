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

    /// Whether somebody lit is dark only because the zones of another projector are shown. Unasked, nobody may bring
    /// that light back: people may stand there.
    Q_INVOKABLE bool isAnyResting() const;

public slots:
    void togglePlay();
    /// Before anything that could bring the beam where it must not be.
    void switchOff();
    /// The projectors change places, in the dark.
    void swapPlaces();
    /// Answers `firstWanted` with an index in its list, or -1 for none of them, and switches the laser on.
    void lightWithFirst(int index);

signals:
    /// The laser stays off until the user has said which of these projectors is Laser 1: see
    /// `zqUsbHardwareManager::firstWanted`.
    void firstWanted(const QStringList& serialNumbers);
    /// A projector has come, gone or changed its place: a question that is open is void.
    void placesChanged();

private:
    void onWentDark();

    zqHardwareManager* m_hardware = nullptr;
    zqDataDispatcher* m_dispatcher = nullptr;
};
