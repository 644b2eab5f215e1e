#include "ScriptedDialogs.h"
#include "Settings.h"
#include "TestShell.h"
#include "zqAutoPlayListener.h"
#include "zqCustomVisGroupManager.h"
#include "zqPlaylistsApp.h"
#include "zqSavedVisGroup.h"
#include "zqVisualizationTask.h"
#include "zqVisualizer.h"

#include <QDir>
#include <QKeyEvent>
#include <gtest/gtest.h>

struct PlaylistsPage : testing::Test
{
    PlaylistsPage()
    {
        QDir(zqCustomVisGroup::folder()).removeRecursively();
        fill(drawings, {"cat", "dog"});
        fill(imported, {"logo", "cat"});
        fill(waves, {"Ring"});
        restart();
    }
    static void fill(zqVisGroup& group, const QStringList& ids)
    {
        for (const QString& id : ids)
            group.addVisualizer({id, id, std::make_shared<zqVisualizer>()});
    }
    /// The next start of the program.
    void restart()
    {
        page.reset();
        zqPlaylistsSources sources;
        sources.drawings = &drawings;
        sources.imported = &imported;
        page = std::make_unique<zqPlaylistsApp>(sources, nullptr);
        page->init({&waves});
    }
    zqCustomVisGroup* addPlaylist(const QString& name) const
    {
        zqCustomVisGroup* playlist = page->groupManager()->customVisGroupManager()->addCustomGroup(name, name);
        playlist->addCustomItem("waves", 0);
        return playlist;
    }
    bool press(Qt::Key key, Qt::KeyboardModifiers modifiers = {}) const
    {
        QKeyEvent event(QEvent::KeyPress, key, modifiers);
        return page->eventFilter(nullptr, &event);
    }

    FreshSettings fresh;
    ScriptedDialogs dialogs;
    TestShell shell;
    zqVisGroup drawings{"drawing", &shell};
    zqVisGroup imported{"imports", &shell};
    zqVisGroup waves{"waves", &shell};
    std::unique_ptr<zqPlaylistsApp> page;
};

TEST_F(PlaylistsPage, ListsItsGroupsBeforeThePlaylistsAndPlaysTheChosenOne)
{
    addPlaylist("Party");
    EXPECT_EQ(page->ids(), QStringList({"hotkeys", "drawing", "imports", "Party"}));
    page->set_isActive(true);
    page->set_currentIndex(3);
    EXPECT_EQ(shell.core()->task()->getBaseVisualizer(), waves.visualizers()["Ring"].visualizer.get());

    restart();
    EXPECT_EQ(page->get_visGroup()->get_groupId(), "Party");
    page->set_currentIndex(2);
    restart();
    EXPECT_EQ(page->get_visGroup(), &imported);
    for (const int noRow : {-1, 99}) {
        page->set_currentIndex(noRow);
        EXPECT_EQ(page->get_currentIndex(), 2);
    }
}

TEST_F(PlaylistsPage, ChoosesAPreparedPlaylistAtTheNextStart)
{
    addPlaylist("Party");
    page->openGroup("Party");
    restart();
    EXPECT_EQ(page->currentId(), "Party");

    QDir(zqCustomVisGroup::folder()).removeRecursively();
    restart();
    EXPECT_EQ(page->currentId(), "hotkeys") << "it is gone";
}

TEST_F(PlaylistsPage, LetsAutoplayGoOnWithinTheGroupWhenNoneIsTicked)
{
    page->set_isActive(true);
    page->set_currentIndex(1);
    page->autoPlayListener()->set_isActive(true);
    page->autoPlayListener()->playMode()->toggle();
    for (zqVisGroup* group : page->visGroups()->items())
        group->set_isAutoEnabled(false);
    EXPECT_TRUE(page->autoPlayListener()->get_isPlaying());
    const QString before = drawings.manager()->currentId();
    emit shell.autoPlayCtrl()->global()->nextTriggered();
    EXPECT_EQ(page->currentId(), "drawing");
    EXPECT_NE(drawings.manager()->currentId(), before);
}

TEST_F(PlaylistsPage, LetsAutoplayPassOverEmptyGroups)
{
    page->set_isActive(true);
    page->set_currentIndex(2);
    page->autoPlayListener()->set_isActive(true);
    page->nextInSequence();
    EXPECT_EQ(page->currentId(), "hotkeys") << "the arrow keys reach every group";
    page->previousInSequence();
    EXPECT_EQ(page->currentId(), "imports");

    page->autoPlayListener()->playMode()->toggle();
    for (int step = 0; step < 6; ++step) {
        page->next();
        EXPECT_NE(page->currentId(), "hotkeys");
    }

    for (const char* id : {"logo", "cat"})
        imported.manager()->setMissing(id, true);
    for (int step = 0; step < 6; ++step) {
        page->next();
        EXPECT_EQ(page->currentId(), "drawing") << "files that were taken away stay dark";
    }
}

TEST_F(PlaylistsPage, DeletesThePlaylistOnShow)
{
    for (const char* name : {"A", "B", "C"})
        addPlaylist(name);
    page->set_isActive(true);
    page->set_currentIndex(1);
    EXPECT_TRUE(press(Qt::Key_Delete, Qt::ShiftModifier));
    EXPECT_EQ(dialogs.titles, QStringList()) << "the drawings are no playlist";

    page->set_currentIndex(4);
    press(Qt::Key_Delete, Qt::ShiftModifier);
    EXPECT_EQ(page->ids(), QStringList({"hotkeys", "drawing", "imports", "A", "C"}));
    EXPECT_EQ(page->get_visGroup()->get_groupId(), "A");
    EXPECT_TRUE(page->get_visGroup()->get_isActive());

    // Another one goes while this page rests.
    page->set_isActive(false);
    page->set_currentIndex(4);
    page->groupManager()->removeGroup(3);
    EXPECT_EQ(page->get_visGroup()->get_groupId(), "C");
    EXPECT_EQ(page->get_currentIndex(), 3);
}

TEST_F(PlaylistsPage, DeletesOnlyEntriesThatTheUserBrought)
{
    page->set_currentIndex(1);
    EXPECT_FALSE(press(Qt::Key_Delete));
    zqCustomVisGroup* party = addPlaylist("Party");
    page->set_currentIndex(3);
    EXPECT_TRUE(press(Qt::Key_Delete));
    EXPECT_TRUE(party->customItems().isEmpty());
}

TEST_F(PlaylistsPage, FindsVisualizersOfHotkeys)
{
    const struct
    {
        int from;
        const char* id;
        const char* group;
    } cases[] = {{0, "dog", "drawing"}, {0, "cat", "imports"}, {1, "cat", "drawing"}, {2, "hotkeys_Ring_", "hotkeys"},
        {2, "Ring", "hotkeys"}, {2, "nothing", "imports"}};
    shell.hotkeys->set({"Ring", zqShortcutItem::VISUALIZER_TYPE, 0, {}}, "r");
    for (const auto& [from, id, group] : cases) {
        page->set_currentIndex(from);
        EXPECT_EQ(page->setVisById(id), QString(id) != "nothing");
        EXPECT_EQ(page->get_visGroup()->get_groupId(), group) << id;
    }
    EXPECT_EQ(page->getVisItem("logo").name, "logo");
}

TEST_F(PlaylistsPage, StaysLitWhenTheFileOfAHotkeyIsMissing)
{
    page->set_currentIndex(1);
    ASSERT_TRUE(page->setVisById("cat"));
    imported.manager()->setMissing("logo", true);
    EXPECT_FALSE(page->setVisById("logo"));
    EXPECT_EQ(page->get_visGroup()->manager()->currentId(), "cat");
}

TEST_F(PlaylistsPage, LetsPadsChooseAGroupWhileItIsActive)
{
    page->onRaveShortcut("imports");
    EXPECT_EQ(page->get_currentIndex(), 0);
    page->set_isActive(true);
    page->onRaveShortcut("imports");
    EXPECT_EQ(page->get_currentIndex(), 2);
    page->onRaveShortcut("gone");
    EXPECT_EQ(page->get_currentIndex(), 2);
}
