#pragma once

#include "zqCustomVisGroup.h"

class zqShortcutItem;

/// Lists every visualizer of the program to which the user gave a hotkey or an effect, and follows both. To remove
/// an entry here takes them away.
class zqSavedVisGroup : public zqCustomVisGroup
{
    Q_OBJECT
public:
    explicit zqSavedVisGroup(QObject* parent);

    /// Lists what the user has set up in this group, and watches it from now on. Needs the group manager.
    void initFromVisGroup(zqVisGroup* group);

private:
    bool isPersonal(const zqVisGroup* group, const zqVisualizeItem& entry) const;
    void update(const zqVisGroup* group, const QString& visualizerId);
    void unlist(const zqVisGroup* group, const QString& visualizerId);
    void addNewSavedVisualizer(const zqVisGroup* group, const zqVisualizeItem& entry);
    void onShortcutChanged(const zqShortcutItem& item);
    void takeSetupAway(const zqCustomVisGroupItem& item);

    /// A removal is being passed between this list and the entry's own group: its echo is not the user's doing.
    bool m_isSyncing = false;
};
