#include "../Settable.h"
#include "zqMusicManager.h"
#include "zqMusicReactor.h"
#include "zqSoundData.h"
#include "zqSoundEventUtil.h"
#include "zqVantrelGate.h"

#include <gtest/gtest.h>

class SoundEvents : public testing::Test
{
protected:
    static constexpr auto System = zqSoundEventUtil::MusicReactor;

    SoundEvents()
    {
        events.addMusicReactor();
        events.initWithMaxChannel(2);
        events.setSystemDropAndSensibilityForChannel(System, 0, 1, 0.5f);
    }

    bool update(float reactorLevel)
    {
        settable(*music.m_musicReactor1).statOutput = reactorLevel;
        events.update(&data, 0);
        return events.isSystemEvent(System, 0);
    }

    zqMusicManager music;
    zqSoundData data;
    zqSoundEventUtil events{&music};
};

TEST_F(SoundEvents, BeginWithASilenceEdge)
{
    EXPECT_TRUE(update(0));
    EXPECT_TRUE(events.silenceStarted);
    EXPECT_TRUE(events.silent);
    EXPECT_FALSE(update(0));
    EXPECT_FALSE(events.silenceStarted);

    settable(*music.m_vantrelGate).setSilent(false);
    EXPECT_TRUE(update(0));
    EXPECT_TRUE(events.silenceEnded);
}

TEST_F(SoundEvents, FollowTheChannelsSensibility)
{
    update(0);
    EXPECT_FALSE(update(0.5f));
    EXPECT_TRUE(update(0.51f));
    EXPECT_TRUE(update(0.9f));
}

TEST_F(SoundEvents, DropTriggers)
{
    update(0);
    events.setSystemDropAndSensibilityForChannel(System, 0, 4, 0.5f);
    std::string accepted;
    for (int i = 0; i < 9; ++i)
        accepted += update(1) ? 'x' : '.';
    EXPECT_EQ(accepted, "x...x...x");

    events.initWithMaxChannel(1); // drop 0: a single event
    EXPECT_FALSE(update(1)) << "sensibility 1 is never exceeded";
    events.setSystemDropAndSensibilityForChannel(System, 0, 0, 0.5f);
    EXPECT_TRUE(update(1));
    EXPECT_FALSE(update(1));
    EXPECT_FALSE(update(1));
}

TEST_F(SoundEvents, RememberBusyChannelsAndIgnoreUnknownOnes)
{
    events.setSystemEventBusy(System, 1, true);
    update(1);
    EXPECT_TRUE(events.isSystemEventBusy(System, 1));
    for (const int channel : {-1, 2}) {
        events.setSystemEventBusy(System, channel, true);
        EXPECT_FALSE(events.isSystemEventBusy(System, channel));
        EXPECT_FALSE(events.isSystemEvent(System, channel));
    }
}
