#pragma once

#include "zqAbstractHotkeyManager.h"

/// Edits the hotkeys of visualizers, effects, pages and slider values.
class zqHotkeyManager : public zqAbstractHotkeyManager
{
    Q_OBJECT
public:
    explicit zqHotkeyManager(QObject* parent);
};
