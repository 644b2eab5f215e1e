#include "NotifyingShell.h"
#include "Settings.h"
#include "zqAutoPlayListener.h"
#include "zqManagerInterface.h"
#include "zqMusicManager.h"

#include <QSignalSpy>
#include <QTest>
#include <gtest/gtest.h>

struct AutoPlay : testing::Test
{
    FreshSettings fresh;
    NotifyingShell shell;
};

TEST_F(AutoPlay, TakesOnlyDurationsThatAreNumbersWithinTheLimits)
{
    zqAutoPlay autoPlay("test", nullptr);
    for (const char* text : {"0.1", "999", "12", "4.5"}) {
        EXPECT_TRUE(autoPlay.setDurationFromString(text)) << text;
        EXPECT_EQ(autoPlay.get_duration(), QString(text).toDouble());
        EXPECT_EQ(autoPlay.timer()->get_duration(), QString(text).toDouble());
    }
    for (const char* text : {"0.09", "999.5", "nan", "inf", "soon", "", "-3"})
        EXPECT_FALSE(autoPlay.setDurationFromString(text)) << text;
    EXPECT_EQ(autoPlay.get_duration(), 4.5);
}

TEST_F(AutoPlay, RemembersItsSettingsAndIgnoresImpossibleOnes)
{
    {
        zqAutoPlay autoPlay("test", nullptr);
        autoPlay.set_duration(30);
        autoPlay.set_isFxOnly(true);
        autoPlay.timer()->set_isBeats(true);
    }
    zqAutoPlay restored("test", nullptr);
    EXPECT_EQ(restored.get_duration(), 30);
    EXPECT_TRUE(restored.get_isFxOnly());
    EXPECT_TRUE(restored.timer()->get_isBeats());

    const std::pair<const char*, double> stored[]
        = {{"0.0001", 12}, {"-1", 12}, {"nan", 12}, {"inf", 12}, {"5000", 5000}};
    for (const auto& [text, expected] : stored) {
        settings().setValue("timer/test/duration", text);
        EXPECT_EQ(zqAutoPlay("test", nullptr).get_duration(), expected) << text;
    }
}

TEST_F(AutoPlay, TogglesThroughItsModes)
{
    zqPlayMode free(nullptr);
    zqPlayMode global(nullptr);
    global.disableRepeat();
    const auto round = [](zqPlayMode& mode) {
        QVector<int> modes;
        for (int i = 0; i < 4; ++i) {
            mode.toggle();
            modes.append(mode.get_mode());
            EXPECT_EQ(mode.get_isPlaying(), mode.get_mode() == 1 || mode.get_mode() == 3);
            EXPECT_EQ(mode.get_isRandom(), mode.get_mode() < 2);
        }
        return modes;
    };
    EXPECT_EQ(round(free), QVector<int>({1, 2, 3, 0}));
    EXPECT_EQ(round(global), QVector<int>({1, 3, 0, 1}));

    global.toggle();
    global.disableAutoplay();
    EXPECT_EQ(global.get_mode(), zqPlayMode::Repeat) << "in order it plays on";
}

namespace {
struct Steps : zqManagerInterface
{
    void next() override { ++count; }
    void previous() override { --count; }

    int count = 0;
};
} // namespace

TEST_F(AutoPlay, StepsOnlyTheHoldersOnShow)
{
    zqAutoPlay* autoPlay = shell.autoPlayCtrl()->global();
    Steps shownSteps, hiddenSteps;
    zqAutoPlayListener shown(&shownSteps, nullptr);
    zqAutoPlayListener hidden(&hiddenSteps, nullptr);
    shown.set_isActive(true);

    autoPlay->set_duration(0.1);
    EXPECT_FALSE(shown.get_isPlaying());
    autoPlay->playMode()->toggle();
    EXPECT_TRUE(shown.get_isPlaying());
    EXPECT_FALSE(hidden.get_isPlaying());
    EXPECT_TRUE(QTest::qWaitFor([&] { return shownSteps.count > 0; }, 2000));
    EXPECT_EQ(hiddenSteps.count, 0);

    emit autoPlay->previousTriggered();
    EXPECT_EQ(shownSteps.count, 0);
}

TEST_F(AutoPlay, ChangesTheEffectInPlaceOfTheItem)
{
    zqAutoPlay* autoPlay = shell.autoPlayCtrl()->global();
    QSignalSpy steps(autoPlay, &zqAutoPlay::nextTriggered);
    autoPlay->set_isFxOnly(true);
    shell.playRandomEffects();
    const QStringList before = shell.runningEffects();
    emit autoPlay->timer()->nextTriggered();
    EXPECT_NE(shell.runningEffects(), before);
    EXPECT_EQ(steps.count(), 0);
}

TEST_F(AutoPlay, SaysOnceThatNoOtherEffectCanCome)
{
    zqAutoPlay* autoPlay = shell.autoPlayCtrl()->global();
    const QSignalSpy words(shell.notifications, &zqNotificationManager::toastRequested);
    const auto step = [=] {
        emit autoPlay->timer()->nextTriggered();
    };
    autoPlay->set_isFxOnly(true);
    shell.playRandomEffects();
    autoPlay->playMode()->toggle();
    step();
    EXPECT_EQ(words.count(), 0);

    zqFxGroup* random = shell.effects->get_currentGroup();
    random->setCurrentEffectIndex(3);
    step();
    step();
    EXPECT_EQ(words.count(), 1) << "one is chosen";

    random->setEnabledAll(false);
    random->setCurrentEffectIndex(-1);
    autoPlay->playMode()->reset();
    autoPlay->playMode()->toggle();
    step();
    EXPECT_EQ(words.count(), 2) << "none is ticked";
}

TEST_F(AutoPlay, GivesAWholeStepToWhatCameByHand)
{
    zqAutoPlay* autoPlay = shell.autoPlayCtrl()->global();
    autoPlay->playMode()->toggle();
    for (const auto button : {&zqAutoPlay::nextTriggered, &zqAutoPlay::previousTriggered}) {
        QTest::qWait(200);
        const float before = autoPlay->timer()->progress(0);
        emit(autoPlay->*button)();
        EXPECT_LT(autoPlay->timer()->progress(0), before);
    }
}

TEST_F(AutoPlay, WaitsForAnItemWithADurationOfItsOwn)
{
    zqAutoPlay* autoPlay = shell.autoPlayCtrl()->global();
    QSignalSpy steps(autoPlay, &zqAutoPlay::nextTriggered);
    autoPlay->playMode()->toggle();
    ASSERT_TRUE(autoPlay->timer()->get_isRunning());

    autoPlay->tempTimer()->set_duration(0.05);
    autoPlay->tempTimer()->set_isActive(true);
    EXPECT_FALSE(autoPlay->timer()->get_isRunning());
    EXPECT_TRUE(steps.wait(2000));
    EXPECT_EQ(steps.count(), 1);
    EXPECT_TRUE(autoPlay->timer()->get_isRunning());
}

TEST_F(AutoPlay, RestsWhileSomebodyTypes)
{
    zqAutoPlay* autoPlay = shell.autoPlayCtrl()->global();
    autoPlay->waitForTyping();
    autoPlay->playMode()->toggle();
    EXPECT_TRUE(autoPlay->timer()->get_isRunning()) << "whoever presses play wants to see it play";

    for (const std::function<void()>& goOn : std::vector<std::function<void()>>{[=] { autoPlay->endTyping(); },
             [=] {
                 autoPlay->playMode()->toggle();
             }}) {
        autoPlay->waitForTyping();
        EXPECT_TRUE(autoPlay->playMode()->get_isPlaying());
        EXPECT_FALSE(autoPlay->timer()->get_isRunning());
        goOn();
        EXPECT_TRUE(autoPlay->timer()->get_isRunning());
    }

    autoPlay->set_isFxOnly(true);
    autoPlay->waitForTyping();
    EXPECT_TRUE(autoPlay->timer()->get_isRunning()) << "no field goes away";
}

TEST(AutoPlayTimer, CountsBeatsWhileItRuns)
{
    zqMusicManager music;
    zqAutoPlayTimer timer(&music, nullptr);
    QSignalSpy steps(&timer, &zqAutoPlayTimer::nextTriggered);
    const auto hear = [&](int count) {
        steps.clear();
        for (int i = 0; i < count; ++i)
            emit music.beatDetected();
        return steps.count();
    };
    timer.set_isBeats(true);
    timer.set_duration(4);
    EXPECT_EQ(hear(8), 0);
    timer.set_isActive(true);
    EXPECT_EQ(hear(8), 2);
    EXPECT_EQ(hear(1), 0);
    timer.endStep();
    EXPECT_EQ(steps.count(), 0);
    EXPECT_EQ(hear(1), 1) << "on the next beat";
    EXPECT_EQ(hear(3), 0);
    timer.set_duration(0.5);
    EXPECT_EQ(hear(8), 8) << "at least one beat a step";
    timer.set_isBlocked(true);
    EXPECT_EQ(hear(8), 0);
    timer.set_isBlocked(false);
    timer.set_isBeats(false);
    EXPECT_EQ(hear(8), 0) << "it counts seconds now";
}

TEST(AutoPlayTimer, GoesOnWhileTheMusicPauses)
{
    const zqMusicManager music;
    ASSERT_TRUE(music.isSilent());
    zqAutoPlayTimer timer(&music, nullptr);
    QSignalSpy steps(&timer, &zqAutoPlayTimer::nextTriggered);
    timer.set_isBeats(true);
    timer.set_duration(2);
    timer.set_isActive(true);
    EXPECT_TRUE(steps.wait(5000));
}

TEST(AutoPlayTimer, TakesNoSecondsForBeats)
{
    const zqMusicManager music;
    zqAutoPlayTimer timer(&music, nullptr);
    const QSignalSpy steps(&timer, &zqAutoPlayTimer::nextTriggered);
    timer.set_isBeats(true);
    timer.set_duration(0.1);
    timer.set_isActive(true);
    QTest::qWait(350);
    EXPECT_LE(steps.count(), 1);
}
