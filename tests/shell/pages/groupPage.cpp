#include "FakeGroup.h"
#include "Settings.h"
#include "TestShell.h"
#include "zqAutoPlayListener.h"
#include "zqVisGroupApp.h"

#include <QKeyEvent>
#include <gtest/gtest.h>

struct GroupPage : testing::Test
{
    FreshSettings fresh;
    TestShell shell;
    FakeGroup* rings = new FakeGroup("rings", "ab");
    FakeGroup* stars = new FakeGroup("stars", "cd");
    FakeGroup* notes = new FakeGroup("notes", "ef", false);
    zqVisGroupApp page{"groupPage", "Groups", {rings, stars, notes}, nullptr};
};

TEST_F(GroupPage, PlaysOneGroupWhileItIsActive)
{
    EXPECT_TRUE(rings->isInited());
    EXPECT_FALSE(rings->get_isActive());
    page.set_isActive(true);
    EXPECT_TRUE(rings->get_isActive());
    EXPECT_TRUE(shell.effects->get_isEnabled());

    page.set_currentIndex(1);
    EXPECT_FALSE(rings->get_isActive());
    EXPECT_TRUE(stars->get_isActive());
    EXPECT_EQ(page.get_contentTitle(), "c");
    stars->update_contentTitle("Nova");
    rings->update_contentTitle("Ripple");
    EXPECT_EQ(page.get_contentTitle(), "Nova");

    page.set_isActive(false);
    EXPECT_FALSE(stars->get_isActive());
    EXPECT_FALSE(shell.effects->get_isEnabled());
}

TEST_F(GroupPage, StartsTheGroupChosenWhileItWasInactive)
{
    page.set_currentIndex(1);
    EXPECT_EQ(page.get_visGroup(), rings);
    page.set_isActive(true);
    EXPECT_EQ(page.get_visGroup(), stars);
    EXPECT_FALSE(rings->get_isActive());
    EXPECT_TRUE(stars->get_isActive());
}

TEST_F(GroupPage, StepsBetweenItsEnabledGroups)
{
    page.set_isActive(true);
    page.next();
    EXPECT_EQ(page.currentId(), "stars");
    page.next();
    EXPECT_EQ(page.currentId(), "rings");
    page.setCurrentId("a group that is gone");
    EXPECT_EQ(page.currentId(), "rings");

    shell.autoPlayCtrl()->playMode()->toggle();
    rings->set_isAutoEnabled(false);
    EXPECT_TRUE(shell.autoPlayCtrl()->playMode()->get_isPlaying());
    stars->set_isAutoEnabled(false);
    EXPECT_FALSE(shell.autoPlayCtrl()->playMode()->get_isPlaying()) << "no group is left to step to";
}

TEST_F(GroupPage, TicksTheCurrentVisualizerOnceForAHeldSpaceKey)
{
    page.set_isActive(true);
    const bool before = page.getVisItem("a").enabled;
    for (const bool isRepeat : {false, true}) {
        QKeyEvent space(QEvent::KeyPress, Qt::Key_Space, Qt::NoModifier, " ", isRepeat);
        EXPECT_TRUE(page.eventFilter(nullptr, &space));
        EXPECT_EQ(page.getVisItem("a").enabled, !before);
    }
}

TEST_F(GroupPage, LivesWithoutGroupsAndTakesTheFirstThatComes)
{
    zqVisGroupApp empty("emptyPage", "Empty", {}, nullptr);
    empty.set_isActive(true);
    empty.next();
    empty.resetSettings();
    QKeyEvent space(QEvent::KeyPress, Qt::Key_Space, Qt::NoModifier, " ");
    EXPECT_FALSE(empty.eventFilter(nullptr, &space));
    EXPECT_FALSE(empty.setVisById("a"));
    EXPECT_EQ(empty.currentId(), "");
    empty.set_isActive(false);

    auto* late = new FakeGroup("late");
    empty.visGroups()->append(late);
    EXPECT_EQ(empty.get_visGroup(), late);
    empty.visGroups()->append(new FakeGroup("later"));
    EXPECT_EQ(empty.get_visGroup(), late);
}
