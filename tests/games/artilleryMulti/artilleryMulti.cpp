#include "../support/StagedEngine.h"
#include "zqArtilleryMultiVisualizer.h"

#include <gtest/gtest.h>

class ArtilleryEngine : public StagedEngine<zqArtilleryMultiVisualizer>
{
public:
    using zqArtilleryMultiVisualizer::groundAt;
    using zqArtilleryMultiVisualizer::m_match;

    ArtilleryEngine()
    {
        togglePlay();
        getReady();
    }

    /// Lets the player's shell fall onto the other cannon.
    void hitOther()
    {
        m_match.player.fire({});
        m_match.player.shell = m_match.other.place + zqVec2(0, 0.1f);
        play(0.5);
    }
};

TEST(ArtilleryMulti, TheOtherCannonHalvesItsMissUntilItHits)
{
    for (int match = 0; match < 30; ++match) {
        ArtilleryEngine game;
        float expected = 0.8f;
        for (; expected > 0.09f; expected /= 2) {
            while (!game.m_match.other.isFlying)
                game.play(1.0 / 30);
            while (game.m_match.other.isFlying)
                game.play(1.0 / 30);
            ASSERT_NEAR(game.m_match.lastStrike, expected, 0.03f) << "hill " << game.m_match.hill.y;
            ASSERT_EQ(game.m_match.other.points, 0);
        }
        game.play(4.5);
        EXPECT_EQ(game.m_match.other.points, 1);
    }
}

TEST(ArtilleryMulti, TheLongerSpaceIsHeldTheFartherTheShotFlies)
{
    float last = -1;
    for (const double seconds : {0.5, 1.0, 1.5}) {
        ArtilleryEngine game;
        game.m_match.hill.y = -0.75f;
        game.m_match.player.place = {-0.8f, -0.75f};
        game.m_match.other.place = {5, 0};
        game.press(Qt::Key_Space, seconds);
        game.play(0.1);
        EXPECT_TRUE(game.m_match.player.isFlying);
        game.press(Qt::Key_Space, 0.1);
        while (game.m_match.player.isFlying)
            game.play(1.0 / 30);
        EXPECT_GT(game.m_match.player.shell.x, last + 0.1f) << seconds;
        last = game.m_match.player.shell.x;
    }
}

TEST(ArtilleryMulti, EachHitLetsTheOtherCannonBeginNearer)
{
    ArtilleryEngine game;
    for (int points = 1; points <= 4; ++points) {
        const float miss = game.m_match.miss;
        game.hitOther();
        game.getReady();
        EXPECT_EQ(game.m_match.player.points, points);
        EXPECT_LT(game.m_match.miss, miss);
        EXPECT_FALSE(game.m_match.other.isDestroyed);
    }
}

TEST(ArtilleryMulti, WhoeverOnlyWatchesLosesAndANewMatchBeginsAtNothing)
{
    ArtilleryEngine game;
    game.hitOther();
    game.play(90);
    EXPECT_EQ(game.caption(), "GAME OVER 1");
    game.togglePlay();
    EXPECT_EQ(game.m_match.player.points, 0);
    EXPECT_EQ(game.m_match.other.points, 0);
}

TEST(ArtilleryMulti, APauseDropsTheForceInsteadOfFiring)
{
    ArtilleryEngine game;
    game.pressKey(Qt::Key_Space, true);
    game.play(0.5);
    game.togglePlay();
    game.pressKey(Qt::Key_Space, false);
    game.togglePlay();
    game.getReady();
    game.play(0.2);
    EXPECT_FALSE(game.m_match.player.isFlying);
}
