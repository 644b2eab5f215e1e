#pragma once

#include "zqAbstractHotkeyManager.h"

/// Edits the pads that start playlists.
class zqRaveModeHotkeyManager : public zqAbstractHotkeyManager
{
    Q_OBJECT
public:
    explicit zqRaveModeHotkeyManager(QObject* parent)
        : zqAbstractHotkeyManager(zqShortcutItem::RAVE_TYPE, parent)
    {
    }
};
