#include "Settings.h"
#include "TestShell.h"
#include "zqFilterManager.h"
#include "zqOscopeApp.h"
#include "zqVisualizationTask.h"

#include <QCoreApplication>
#include <gtest/gtest.h>

struct OscopePage : testing::Test
{
    OscopePage() { restart(); }
    void restart() { page = std::make_unique<zqOscopeApp>(nullptr); }

    zqMusicPlayer& player() const { return *page->oscope()->get_activeMusicPlayer(); }
    bool isPlaying() const { return player().get_state() == zqMusicPlayer::Playing; }
    bool isDrawn() const { return shell.core()->task()->getBaseVisualizer() != nullptr; }
    bool isFileHeard() const { return shell.core()->task()->soundSource() == zqVisualizationTask::MusicFile; }
    zqSoundLevelFilter& gate() const { return *shell.core()->filterManager()->soundLevelFilter(); }

    FreshSettings fresh;
    TestShell shell;
    std::unique_ptr<zqOscopeApp> page;
};

TEST_F(OscopePage, DrawsWhatItPlays)
{
    EXPECT_GE(player().get_trackList().size(), 6);
    page->set_isActive(true);
    EXPECT_FALSE(isPlaying() || isDrawn());
    player().play(2);
    EXPECT_TRUE(isDrawn() && isFileHeard());
    page->set_isActive(false);
    EXPECT_FALSE(isPlaying() || isDrawn() || isFileHeard());
}

TEST_F(OscopePage, PlaysTheTrackThatAStepByHandBrings)
{
    zqAutoPlay* autoPlay = findService<zqAutoPlayCtrl>()->global();
    emit autoPlay->nextTriggered();
    EXPECT_FALSE(isPlaying()) << "another page is on show";
    page->set_isActive(true);
    emit autoPlay->nextTriggered();
    QCoreApplication::processEvents();
    EXPECT_TRUE(isPlaying() && isDrawn());
    player().stop();
    emit autoPlay->previousTriggered();
    QCoreApplication::processEvents();
    EXPECT_TRUE(isPlaying() && isDrawn());
    player().stop();
    player().nextInSequence(); // an arrow key
    QCoreApplication::processEvents();
    EXPECT_TRUE(isPlaying() && isDrawn());
}

TEST_F(OscopePage, StopsWithItsCollection)
{
    page->set_isActive(true);
    player().play(0);
    const QStringList first = player().get_trackList();
    page->oscope()->set_mode(zqOscope::SecondArtist);
    EXPECT_FALSE(isPlaying() || isDrawn());
    EXPECT_NE(player().get_trackList(), first);
    EXPECT_FALSE(page->oscope()->set_mode(2));

    restart();
    EXPECT_EQ(page->oscope()->get_mode(), 1);
    settings().setValue("oscope/mode", 5);
    restart();
    EXPECT_EQ(page->oscope()->get_mode(), 0);
}

TEST_F(OscopePage, GivesTheGateBackWhateverAutoplayDoes)
{
    for (bool isAutoAtFirst : {false, true})
        for (bool isAutoAtLast : {false, true})
            for (bool isGateOn : {false, true}) {
                gate().setEnabled(isGateOn);
                page->set_isAutoMode(isAutoAtFirst);
                page->set_isActive(true);
                EXPECT_EQ(gate().isResting(), !isAutoAtFirst);
                page->set_isAutoMode(isAutoAtLast);
                page->set_isActive(false);
                EXPECT_FALSE(gate().isResting()) << isAutoAtFirst << isAutoAtLast;
                EXPECT_EQ(gate().enabled(), isGateOn);
            }
}

TEST_F(OscopePage, PlaysAnotherTrackInAutoplay)
{
    page->set_isAutoMode(true);
    const int before = player().get_currentIndex();
    page->set_isActive(true);
    EXPECT_NE(player().get_currentIndex(), before);
    EXPECT_TRUE(isPlaying() && isDrawn());
    EXPECT_FALSE(isFileHeard()) << "the next step comes on a beat of the evening's music";

    const int mode = page->oscope()->get_mode();
    page->switchAuto(true);
    EXPECT_TRUE(isPlaying());
    page->switchAuto(false);
    EXPECT_TRUE(isPlaying());
    EXPECT_EQ(page->oscope()->get_mode(), mode);
}
