#pragma once

#include "zqProperty.h"
#include "zqSoundDeviceInfoModel.h"
#include "zqSoundDeviceManager.h"

class zqMusicManager;

/// The user's choice of the sound input that the show follows, remembered between starts.
class zqSoundInputManager : public QObject
{
    Q_OBJECT
    /// Whether the chosen input drives the analysis.
    ZQ_READONLY_PROPERTY(bool, isActive, false)
    Q_PROPERTY(zqSoundDeviceInfoModel* soundInputModel READ soundInputModel CONSTANT)
    ZQ_READONLY_PROPERTY(int, currentSoundInputIndex, 0)
    ZQ_READONLY_PROPERTY(int, soundLevel, 0) ///< 0 to 100, as the sound gate compares it
    /// 0 while a page uses the sound path for itself and the window hides the input's controls.
    ZQ_READONLY_PROPERTY(int, showInput, 1)
public:
    /// Lists the inputs and starts the one chosen last, or the system's default.
    zqSoundInputManager(zqSoundDeviceManager* soundDevice, const zqMusicManager* music, QObject* parent);

    zqSoundDeviceInfoModel* soundInputModel() const { return m_model; }
    void setShowInput(int show) { update_showInput(show); }

public slots:
    void activate();
    void deactivate();
    void doSetCurrentSoundInput(int soundInputIndex);
    /// Chooses the system's default input and forgets the stored one.
    void resetToDefaltDevice();

private:
    void initSoundInputList();
    /// Of the system's default input.
    int defaultRow() const;

    zqSoundDeviceManager* m_soundDevice;
    zqSoundDeviceInfoModel* m_model;
};
