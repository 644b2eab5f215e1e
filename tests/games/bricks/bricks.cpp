#include "../support/StagedEngine.h"
#include "zqBricksVisualizer.h"

#include <gtest/gtest.h>

class BricksEngine : public StagedEngine<zqBricksVisualizer>
{
public:
    using zqBricksVisualizer::buildWall;
    using zqBricksVisualizer::m_match;
    using zqBricksVisualizer::m_scoreLabel;
    using zqBricksVisualizer::m_wall;
    using zqBricksVisualizer::step;

    BricksEngine()
    {
        togglePlay();
        getReady();
    }

    void clearBricks()
    {
        m_match.bricks = {Columns, Rows};
        m_match.bricksLeft = 0;
    }
};

TEST(Bricks, SendsTheBallWhereTheBatMeetsIt)
{
    struct Case
    {
        float offset; ///< of the ball from the bat's middle
        float degrees; ///< to the right of straight up
    };
    BricksEngine game;
    for (const Case& c : {Case{0, 0}, {0.149f, 78}, {-0.075f, -39.4f}}) {
        game.m_match.bat = 0.2f;
        game.m_match.ball = {0.2f + c.offset, -0.965f};
        game.m_match.velocity = {0, -0.01f};
        game.step();
        const zqVec2 velocity = game.m_match.velocity;
        EXPECT_NEAR(std::atan2(velocity.x, velocity.y) * 180 / M_PI, c.degrees, 0.5) << c.offset;
        EXPECT_FLOAT_EQ(velocity.magnitude(), 0.01f);
    }
}

TEST(Bricks, KeepsAFastBallInsideAndMissesNoBrick)
{
    BricksEngine game;
    game.clearBricks();
    game.m_match.velocity = {0.21f, 0.35f};
    for (int i = 0; i < 3; ++i)
        game.step();
    EXPECT_LT(game.m_match.velocity.y, 0);
    EXPECT_TRUE(game.isInPlay()) << "the top returns it";

    game.buildWall();
    game.m_match.ball = {0.098f, 0.4f};
    game.m_match.velocity = {0, 0.35f};
    game.step();
    EXPECT_EQ(game.m_match.bricks.at({5, 0}), 0u) << "it stands at the very front";
    EXPECT_EQ(game.m_match.bricks.at({5, 1}), 0x0000FFu);
    EXPECT_EQ(game.m_match.bricksLeft, 29);
}

TEST(Bricks, ServesALostBallAnewAndKeepsWallAndScore)
{
    BricksEngine game;
    game.m_match.ball = {0.098f, 0.41f};
    game.m_match.velocity = {0, 0.02f};
    game.step();
    EXPECT_FLOAT_EQ(game.m_match.velocity.y, -0.021f);
    game.m_match.ball = {0.5f, -0.99f};
    game.m_match.velocity = {0, -0.02f};
    game.step();
    EXPECT_EQ(game.caption(), "3");
    EXPECT_EQ(game.m_scoreLabel.getText(), "00010");
    EXPECT_EQ(game.m_match.bricksLeft, 29);
    game.getReady();
    EXPECT_LT(game.m_match.velocity.magnitude(), 0.04f) << "slow again";
}

TEST(Bricks, BuildsTheNextWallWhenTheLastBrickIsGone)
{
    BricksEngine game;
    game.clearBricks();
    game.m_match.bricks.set({5, 0}, 0xFF0000);
    game.m_match.bricksLeft = 1;
    game.m_match.ball = {0.098f, 0.41f};
    game.m_match.velocity = {0, 0.02f};
    game.step();
    EXPECT_EQ(game.m_scoreLabel.getText(), "00110");
    EXPECT_EQ(game.m_match.bricks.at({0, 0}), 0xFFFF00u);
    EXPECT_EQ(game.m_match.bricks.at({0, 1}), 0u);
    EXPECT_TRUE(game.isInPlay());

    game.reset();
    EXPECT_EQ(game.m_match.score, 0);
    EXPECT_EQ(game.m_match.bricks.at({0, 0}), 0xFFFF00u) << "a new match goes on with the patterns";
}
