#include "../support/StagedEngine.h"
#include "zqStarHunterVisualizer.h"

#include <gtest/gtest.h>

class StarHunterEngine : public StagedEngine<zqStarHunterVisualizer>
{
public:
    using zqStarHunterVisualizer::addStar;
    using zqStarHunterVisualizer::m_match;

    StarHunterEngine()
    {
        togglePlay();
        getReady();
        m_match.moths.clear();
    }
};

TEST(StarHunter, AHitStaysAsAStar)
{
    StarHunterEngine game;
    game.m_match.moths = {{{0, 0.5f}, {}}};
    game.moveRightY(1);
    game.play(0.5);
    ASSERT_EQ(game.m_match.stars.size(), 1u);
    EXPECT_NEAR(game.m_match.stars[0].y, 0.5f, 0.1f);
    EXPECT_EQ(game.m_match.score, 10);
}

TEST(StarHunter, OnlyALineThatCrossesItselfTakesWhatIsInside)
{
    StarHunterEngine game;
    game.m_match.moths = {{{0.3f, 0.3f}, {}}, {{0.4f, 0.3f}, {}}, {{-0.8f, -0.8f}, {}}};
    for (const zqVec2& star : {zqVec2(-0.2f, 0), zqVec2(0.8f, 0), zqVec2(0.8f, 0.8f), zqVec2(0, 0.8f)})
        game.addStar(star);
    EXPECT_EQ(game.m_match.score, 40);
    EXPECT_EQ(game.caption(), "CROSS THE LINE");
    game.addStar({0, -0.3f});
    EXPECT_EQ(game.m_match.score, 50 + 10 * 4 + 50 + 100);
    EXPECT_EQ(game.m_match.stars.size(), 1u) << "the line begins anew at the newest star";
    game.play(0.1);
    for (const auto& moth : game.m_match.moths)
        EXPECT_GT(moth.position.magnitude(), 1) << "only what was outside, and who came since, is left";
}

TEST(StarHunter, EndsWithTheThirdShip)
{
    StarHunterEngine game;
    for (int lives = 2; lives >= 0; --lives) {
        game.getReady();
        game.m_match.moths = {{game.m_match.ship.position, {}}};
        game.play(0.1);
        EXPECT_EQ(game.m_match.lives, lives);
    }
    EXPECT_EQ(game.caption(), "GAME OVER 0");
}

TEST(StarHunter, MothsReachAShipThatRests)
{
    for (const float speed : {0.007f, 0.015f, 0.025f}) {
        StarHunterEngine game;
        game.m_match.mothSpeed = speed;
        game.play(20);
        EXPECT_LT(game.m_match.lives, 3) << speed;
    }
}
