#include "../support/StagedEngine.h"
#include "zqArenaVisualizer.h"

#include <gtest/gtest.h>

class ArenaEngine : public StagedEngine<zqArenaVisualizer>
{
public:
    using zqArenaVisualizer::m_match;

    ArenaEngine()
    {
        togglePlay();
        getReady();
        m_match.hunters.clear();
    }
};

TEST(Arena, OnlyABouncedShotBurnsAndEachFurtherHunterCountsMore)
{
    ArenaEngine game;
    game.m_match.turn = zqMaths::Pi / 6; // a side lies straight ahead
    game.m_match.hunters = {{{0, 0.5f}, {}}, {{0, -0.3f}, {}}};
    game.press(Qt::Key_Space);
    game.play(0.35);
    ASSERT_EQ(game.m_match.shots.size(), 1u);
    EXPECT_GT(game.m_match.shots[0].position.y, 0.6f);
    EXPECT_EQ(game.m_match.score, 0);
    game.play(0.65);
    EXPECT_EQ(game.m_match.score, 10 + 20);
}

TEST(Arena, HoldsOffWhomItsShotsPush)
{
    const auto surviveSeconds = [](bool fires) {
        ArenaEngine game;
        game.m_match.hunters = {{{0, 0.7f}, {}}};
        game.moveRightY(fires);
        int tenths = 0;
        for (; game.m_match.lives == 3 && tenths < 100; ++tenths) {
            game.m_match.hunters.resize(1, {{0, 0.7f}, {}});
            game.play(0.1);
        }
        return tenths / 10.0;
    };
    EXPECT_LT(surviveSeconds(false), 5);
    EXPECT_GT(surviveSeconds(true), 9);
}

TEST(Arena, ShotsStayWithinTheFenceAndRunOut)
{
    ArenaEngine game;
    for (float angle = 0; angle < zqMaths::TwoPi; angle += 0.002f)
        game.m_match.shots.push_back({{}, zqVec2(std::cos(angle), std::sin(angle)) * 0.07f, {{}}});
    for (int i = 0; i < 100 && !game.m_match.shots.empty(); ++i) {
        game.m_match.hunters.clear();
        game.play(0.1);
        for (const auto& shot : game.m_match.shots)
            ASSERT_LT(shot.position.magnitude(), 1) << "out of the picture";
    }
    EXPECT_TRUE(game.m_match.shots.empty());
}

TEST(Arena, TheLeftStickMovesAndTheRightOneFires)
{
    ArenaEngine game;
    game.moveX(1);
    game.moveRightY(-1);
    game.play(0.2);
    EXPECT_GT(game.m_match.ship.position.x, 0.05f);
    ASSERT_FALSE(game.m_match.shots.empty());
    EXPECT_LT(game.m_match.shots[0].velocity.y, -0.05f);
    EXPECT_NEAR(game.m_match.shots[0].velocity.x, 0, 0.001f);
}

TEST(Arena, EndsWithTheThirdShip)
{
    ArenaEngine game;
    for (int lives = 2; lives >= 0; --lives) {
        game.getReady();
        game.m_match.hunters = {{game.m_match.ship.position, {}}};
        game.play(0.1);
        EXPECT_EQ(game.m_match.lives, lives);
    }
    EXPECT_EQ(game.caption(), "GAME OVER 0");
}
