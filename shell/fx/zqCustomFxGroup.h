#pragma once

#include "zqFxGroup.h"

struct zqCustomFxItem;

/// The user's own effects, and every effect that has a hotkey. Follows both.
class zqCustomFxGroup : public zqFxGroup
{
    Q_OBJECT
public:
    zqCustomFxGroup(const QString& id, const QString& title, QObject* parent);

private:
    void onEdited(const zqCustomFxItem& item, const zqCustomFxItem& oldItem);
    void onRemoved(const QString& name);
    void onHotkeyChanged(const zqShortcutItem& item, const QString& shortcut);
};
