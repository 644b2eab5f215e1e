#include "../support/StagedEngine.h"
#include "zqGemMinerVisualizer.h"

#include <gtest/gtest.h>

class GemMinerEngine : public StagedEngine<zqGemMinerVisualizer>
{
public:
    using zqGemMinerVisualizer::m_match;

    GemMinerEngine()
    {
        togglePlay();
        play(0.1);
        m_match.mines.clear();
        m_match.untilMagnet = 100000;
        // All of them where nobody flies.
        for (Gem& gem : m_match.gems)
            gem.position = {2, 1.5f};
        m_match.score = 0;
    }

    Mine& addMine(const zqVec2& place, bool isChaser)
    {
        Mine mine;
        mine.position = place;
        mine.speed = 0.5f;
        mine.isChaser = isChaser;
        m_match.mines.push_back(mine);
        return m_match.mines.back();
    }
};

TEST(ThrustShip, TurnsWithASwing)
{
    zqThrustShip ship;
    ship.turn(1, 0.1f);
    EXPECT_NEAR(ship.spin, 0.8f * zqMaths::Pi, 1e-4);
    ship.turn(1, 1);
    EXPECT_FLOAT_EQ(ship.spin, zqMaths::TwoPi);
    ship.turn(-1, 0.01f);
    EXPECT_NEAR(ship.spin, -1.08f * zqMaths::Pi, 1e-4) << "half of it swings back";
    ship.turn(0.2f, 0.05f);
    EXPECT_NEAR(ship.spin, -0.48f * zqMaths::Pi, 1e-4) << "a stick near its middle brakes";
    ship.turn(0, 0.05f);
    EXPECT_EQ(ship.spin, 0);
}

TEST(GemMiner, TurnsToTheSideOfTheKey)
{
    GemMinerEngine game;
    game.getReady();
    const float before = game.m_match.ship.angle;
    game.press(Qt::Key_Left, 0.1);
    EXPECT_GT(game.m_match.ship.angle, before) << "counter-clockwise";
}

TEST(GemMiner, FliesRoundTheWorldToTheSameGem)
{
    GemMinerEngine game;
    game.m_match.gems[0].position = {0, -0.5f};
    game.m_match.gems[0].worth = 5;
    game.press(Qt::Key_Up, 1.8);
    EXPECT_EQ(game.m_match.score, 0);
    game.press(Qt::Key_Up, 1);
    EXPECT_GE(game.m_match.score, 250);
    EXPECT_EQ(game.m_match.gems.size(), 10u);
}

TEST(GemMiner, AMineEndsItForGood)
{
    GemMinerEngine game;
    game.m_match.steps = 3590;
    game.addMine({0.01f, 0}, false);
    game.addMine({0.5f, 0}, false).head(zqMaths::Pi);
    game.play(0.1);
    EXPECT_EQ(game.playingState(), ZqGameState::GameOver);
    game.play(1);
    EXPECT_TRUE(game.m_match.isDestroyed);
    ASSERT_EQ(game.m_match.mines.size(), 1u);
    EXPECT_LT(game.m_match.mines[0].position.x, 0) << "the world moves on";
    EXPECT_EQ(game.caption(), "Score: 0");
}

TEST(GemMiner, LeavesTimeToFindTheKeys)
{
    GemMinerEngine game;
    int early = 0;
    for (int match = 0; match < 60; ++match) {
        game.reset();
        game.togglePlay();
        game.play(3);
        early += game.playingState() == ZqGameState::GameOver;
    }
    EXPECT_EQ(early, 0) << "of 60 ships that lay still";
}

TEST(GemMiner, EndsAfterAMinute)
{
    GemMinerEngine game;
    game.m_match.steps = 3590;
    game.m_match.score = 450;
    game.play(0.3);
    EXPECT_EQ(game.caption(), "Finish! Score: 450");
}

TEST(GemMiner, OnlyChasersInReachTurnToTheShip)
{
    GemMinerEngine game;
    game.addMine({0.8f, 0}, true);
    game.addMine({-0.8f, 0}, false);
    game.addMine({0, 1.3f}, true);
    game.play(0.5);
    EXPECT_NEAR(game.m_match.mines[0].position.x, 0.55f, 0.03);
    EXPECT_EQ(game.m_match.mines[1].position.x, -0.8f);
    EXPECT_EQ(game.m_match.mines[2].position.y, 1.3f);
}

TEST(GemMiner, TheMagnetPullsGemsAndComesOnce)
{
    GemMinerEngine game;
    game.m_match.gems[0].position = {0.4f, 0.2f};
    game.m_match.gems[0].worth = 1;
    game.m_match.magnet = {0, 0.1f};
    game.m_match.untilMagnet = 1;
    game.play(0.6);
    EXPECT_GE(game.m_match.score, 50);
    game.togglePlay();
    game.play(0.2);
    game.togglePlay();
    game.getReady();
    game.play(12);
    EXPECT_EQ(game.m_match.magnetSteps, 0);
    EXPECT_TRUE(game.m_match.isMagnetTaken);
}
