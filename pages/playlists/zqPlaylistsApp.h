#pragma once

#include "zqFontControl.h"
#include "zqVisGroupApp.h"
#include "zqVisGroupManager.h"

class zqRaveModeHotkeyManager;
class zqSavedVisGroup;

/// The lists of other pages that stand on the playlists page, too. Pages that are not built leave theirs out.
struct zqPlaylistsSources
{
    zqVisGroup* abstracts = nullptr;
    zqVisGroup* drawings = nullptr;
    zqVisGroup* imported = nullptr;
    zqVisGroup* savedTexts = nullptr;
    zqFontControl* savedTextsFont = nullptr;
};

/// Plays whole groups: what the user has saved, drawn, imported and written, and their own playlists. It also owns
/// the manager through which every group of the program is found.
class zqPlaylistsApp : public zqVisGroupApp
{
    Q_OBJECT
    Q_PROPERTY(zqVisGroupManager* groupManager READ groupManager CONSTANT)
    Q_PROPERTY(zqRaveModeHotkeyManager* groupHotkeyManager READ groupHotkeyManager CONSTANT)
    Q_PROPERTY(zqFontControl* fontCtrl READ fontCtrl CONSTANT)
public:
    /// Rows of the groups that are always there.
    enum Mode
    {
        Saved = 0,
        Abstracts = 1,
        Drawings = 2,
        Imported = 3
    };
    Q_ENUM(Mode)

    static void registerMetaTypes();

    zqPlaylistsApp(const zqPlaylistsSources& sources, QObject* parent);

    /// Takes the groups of all other pages as sources of playlists, then lists the user's playlists. Once.
    void init(const std::vector<zqVisGroup*>& externalGroups);
    /// One more group that came later.
    void addExternalGroup(zqVisGroup* group);

    zqVisGroupManager* groupManager() const { return m_groupManager; }
    zqRaveModeHotkeyManager* groupHotkeyManager() const { return m_groupHotkeyManager; }
    zqFontControl* fontCtrl() const { return m_fontCtrl; }

    zqVisualizeItem getVisItem(const QString& id) const override;
    bool eventFilter(QObject* watched, QEvent* event) override;
    bool handleKeyPress(QKeyEvent* event) override;
    bool hasShow() const override;

public slots:
    bool setVisById(const QString& id) override;
    void resetSettings() override;
    void nextInSequence() override;
    void previousInSequence() override;
    bool isIgnoredInRandom(const QString& id) const override;
    /// Deletes the current group if it is a playlist and the user agrees.
    void removeCurrentGroup();
    /// Makes a group the current one and shows its entries.
    void openGroup(const QString& groupId);
    /// A pad chose that group; nothing happens while another page is active.
    void onRaveShortcut(const QString& groupId);

signals:
    void groupOpened();

private:
    /// False when the group has no such entry.
    bool play(zqVisGroup* group, const QString& id);
    void addGroup(zqVisGroup* group);
    void onGroupRemoved(int row);
    void onIndexChanged(int index);
    void restoreIndex();

    zqVisGroupManager* m_groupManager;
    zqRaveModeHotkeyManager* m_groupHotkeyManager;
    zqSavedVisGroup* m_savedVisGroup;
    zqFontControl* m_fontCtrl;
    QString m_lastGroupId; ///< on show when the program ended, empty at its first start; a playlist is there again
                           ///< after `init`
};
