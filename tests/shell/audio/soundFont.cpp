#include "zqFluidSynthPlayer.h"

#include <QSignalSpy>
#include <gtest/gtest.h>

struct SoundFontPlayer : testing::Test
{
    zqFluidSynthPlayer player;
    QSignalSpy played{&player, &zqFluidSynthPlayer::notePlayed};
};

TEST_F(SoundFontPlayer, RefusesNotesWithoutADriver)
{
    player.play(60, true);
    EXPECT_TRUE(played.isEmpty());
    EXPECT_FALSE(player.isNotePlaying(60));
}

TEST_F(SoundFontPlayer, PlaysEveryInstrument)
{
    player.loadDriver();
    for (int instrument = 0; instrument < player.instruments().size(); ++instrument) {
        player.set_instrument(instrument);
        player.play(60, true);
        EXPECT_TRUE(player.isNotePlaying(60)) << instrument;
        player.play(60, false);
        EXPECT_FALSE(player.isNotePlaying(60)) << instrument;
    }
    EXPECT_EQ(played.count(), 6);
}

TEST_F(SoundFontPlayer, ReleasesAllNotesWithTheDriver)
{
    player.loadDriver();
    player.play(60, true);
    player.play(60, true);
    player.play(67, true);
    played.clear();
    player.unloadDriver();
    EXPECT_EQ(played.count(), 2);
    EXPECT_FALSE(player.isNotePlaying(60) || player.isNotePlaying(67));
    player.unloadDriver();
    EXPECT_EQ(played.count(), 2);
}
