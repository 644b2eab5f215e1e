#pragma once

#include "zqAbstractHotkeyManager.h"

#include <cstdint>

/// Edits which MIDI control moves a slider.
class zqSliderHotkeyManager : public zqAbstractHotkeyManager
{
    Q_OBJECT
public:
    explicit zqSliderHotkeyManager(QObject* parent);

    using zqAbstractHotkeyManager::setShortcut;
    /// Takes the number of a MIDI control.
    void setShortcut(uint8_t number);
};
