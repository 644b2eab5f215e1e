#include "../../figures/clocks/FakeTime.h"
#include "Settings.h"
#include "TestShell.h"
#include "zqClockApp.h"
#include "zqCountdownVisualizer.h"
#include "zqVisualizationTask.h"

#include <gtest/gtest.h>

struct ClockPage : testing::Test
{
    ClockPage() { page.set_isActive(true); }

    QString shown() const
    {
        const zqVisualizer* visualizer = shell.core()->task()->getBaseVisualizer();
        return visualizer ? visualizer->visualizerName() : QString();
    }
    void letCountdownEnd()
    {
        time.ms += 3600 * 1000;
        chronograph.countdown()->findChild<zqCountdownVisualizer*>()->endInTime();
    }

    FreshSettings fresh;
    FakeTime time;
    TestShell shell;
    zqClockApp page{nullptr};
    zqChronographApp& chronograph = *page.chronograph();
};

TEST_F(ClockPage, ShowsAClockOrTheChronograph)
{
    page.setVisById("Digital");
    EXPECT_EQ(shown(), "Digital");
    page.set_currentType(zqClockApp::Chronograph);
    EXPECT_EQ(shown(), "Countdown");
    EXPECT_EQ(page.manager(), nullptr);
    chronograph.set_isTimer(true);
    EXPECT_EQ(shown(), "Stopwatch");
    page.set_isActive(false);
    EXPECT_EQ(shown(), "");
    chronograph.set_isTimer(false);
    EXPECT_EQ(shown(), "") << "another page has the laser";
    page.set_isActive(true);
    EXPECT_EQ(shown(), "Countdown");
    page.set_currentType(zqClockApp::Time);
    EXPECT_EQ(shown(), "Digital");
}

TEST_F(ClockPage, ShowsTheClocksToAutoplayUnlessAChronographRuns)
{
    page.setVisById("Digital");
    page.set_currentType(zqClockApp::Chronograph);
    chronograph.set_secTextValue("90");
    chronograph.toggle();
    zqAutoPlay* autoPlay = shell.autoPlayCtrl()->global();
    emit autoPlay->nextTriggered();
    EXPECT_EQ(shown(), "Countdown");
    letCountdownEnd();
    emit autoPlay->nextTriggered();
    EXPECT_EQ(shown(), "Digital");
}

TEST_F(ClockPage, ReadsTheCountdownsSeconds)
{
    struct Case
    {
        const char* text;
        int hours, minutes, seconds;
        bool isOk;
    };
    for (const Case& c : {Case{"90", 0, 1, 30, true}, Case{"90000", 1, 0, 0, true}, Case{"abc", 0, 0, 0, false},
             Case{"90", 0, 1, 30, true}, Case{"-5", 0, 0, 0, false}, Case{"", 0, 0, 0, true}}) {
        chronograph.set_secTextValue(c.text);
        const zqCountdown& countdown = *chronograph.countdown();
        EXPECT_EQ(countdown.get_hours(), c.hours) << c.text;
        EXPECT_EQ(countdown.get_minutes(), c.minutes) << c.text;
        EXPECT_EQ(countdown.get_seconds(), c.seconds) << c.text;
        EXPECT_EQ(chronograph.get_isSecTextOk(), c.isOk) << c.text;
    }
}

TEST_F(ClockPage, TellsTheStateOfTheShownTimerOnly)
{
    const auto state = [&] {
        return chronograph.get_isRunning() ? 'r' : chronograph.get_isPaused() ? 'p' : '-';
    };
    std::string states;
    for (int press = 0; press < 3; ++press) {
        chronograph.toggle();
        states += state();
    }
    EXPECT_EQ(states, "rpr");
    chronograph.set_isTimer(true);
    EXPECT_EQ(state(), '-');
    chronograph.toggle();
    letCountdownEnd();
    EXPECT_EQ(state(), 'r') << "the stopwatch goes on";
    chronograph.reset();
    EXPECT_EQ(state(), '-');
    chronograph.set_isTimer(false);
    EXPECT_EQ(state(), '-') << "it has ended";
}

TEST_F(ClockPage, TakesAnotherTimeInAPause)
{
    chronograph.set_secTextValue("50");
    chronograph.toggle();
    time.ms += 30000;
    chronograph.toggle();
    const auto* countdown = chronograph.countdown()->findChild<zqCountdownVisualizer*>();
    chronograph.set_secTextValue("65");
    EXPECT_TRUE(chronograph.get_isPaused());
    EXPECT_EQ(countdown->getTime().toMs(), 35000);
    chronograph.set_secTextValue("20");
    EXPECT_FALSE(chronograph.get_isPaused()) << "that time was over already";
    EXPECT_EQ(countdown->getTime().toMs(), 20000);
}

TEST_F(ClockPage, KeepsTheHoursOfTheDay)
{
    EXPECT_TRUE(page.get_is24());
    page.set_is24(false);
    EXPECT_FALSE(zqClockApp(nullptr).get_is24());
    page.resetSettings();
    EXPECT_TRUE(zqClockApp(nullptr).get_is24());
}
