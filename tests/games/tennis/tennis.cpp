#include "../support/StagedEngine.h"
#include "zqTennisVisualizer.h"

#include <gtest/gtest.h>

class TennisEngine : public StagedEngine<zqTennisVisualizer>
{
public:
    using zqTennisVisualizer::m_match;
    using zqTennisVisualizer::step;

    TennisEngine()
    {
        togglePlay();
        getReady();
    }

    std::string score() const { return m_scoreLabel.getText().toStdString(); }

    /// Lets the ball fly past the paddle that it is put before.
    void pass(const zqVec2& ball, const zqVec2& velocity)
    {
        getReady();
        m_match.ball = ball;
        m_match.velocity = velocity;
        (ball.x < 0 ? m_match.left : m_match.right).y = ball.y > 0 ? -0.99f : 0.49f;
        step();
    }
};

static float degrees(const zqVec2& velocity)
{
    return std::atan2(velocity.y, velocity.x) * 180 / float(M_PI);
}

TEST(Tennis, MovesThePlayer)
{
    TennisEngine game;
    game.press(Qt::Key_Up, 0.2);
    EXPECT_EQ(game.m_match.ball, zqVec2(0.12f, 0.18f));
    EXPECT_NEAR(game.m_match.left.y, 0.05f, 0.01f);
    game.press(Qt::Key_Up, 1);
    EXPECT_FLOAT_EQ(game.m_match.left.y, 0.49f) << "the wall";
    game.moveY(-0.5);
    game.play(0.2);
    EXPECT_NEAR(game.m_match.left.y, 0.265f, 0.001f) << "a stick pushed halfway is slower, but not by half";
}

TEST(Tennis, ReturnsTheBallAtTheAngleOfThePlaceThatItMeets)
{
    struct Case
    {
        float x, height; ///< of the ball above the paddle's lower end
        float angle;
    };
    TennisEngine game;
    for (const Case& c : {Case{-0.98f, 0.25f, 0}, {-0.98f, 0.5f, 78.75f}, {-0.98f, 0, -78.75f}, {0.98f, 0.25f, 180},
             {0.98f, 0.375f, 180 - 39.375f}, {1.05f, 0.125f, -180 + 39.375f}}) {
        game.m_match.left.y = game.m_match.right.y = -0.1f;
        game.m_match.ball = {c.x, -0.1f + c.height};
        game.m_match.velocity = {std::copysign(1e-5f, c.x), 0};
        game.step();
        EXPECT_NEAR(degrees(game.m_match.velocity), c.angle, 5) << c.x << " " << c.height;
        EXPECT_NEAR(game.m_match.velocity.magnitude(), 1e-5f, 1e-9f);
        EXPECT_EQ(game.score(), "0 : 0");
    }
}

TEST(Tennis, TheComputerReturnsAnEasyBall)
{
    TennisEngine game;
    game.m_match.ball = {0, 0.5f};
    game.m_match.velocity = {0.02f, 0};
    for (int step = 0; step < 60; ++step)
        game.step();
    EXPECT_LT(game.m_match.velocity.x, 0);
    EXPECT_EQ(game.score(), "0 : 0");
}

TEST(Tennis, ServesTowardsTheLoserHalfAsSteep)
{
    TennisEngine game;
    game.pass({0.999f, 0.6f}, {0.0866f, 0.05f});
    EXPECT_EQ(game.score(), "1 : 0");
    EXPECT_EQ(game.caption(), "3");
    EXPECT_EQ(game.m_match.ball, zqVec2(0, 0));
    EXPECT_NEAR(degrees(game.m_match.velocity), -15, 0.1f);
    game.pass({-0.999f, 0.6f}, {-0.0866f, -0.05f});
    EXPECT_EQ(game.score(), "1 : 1");
    EXPECT_NEAR(degrees(game.m_match.velocity), 165, 0.1f);
}

TEST(Tennis, EndsAtFivePointsAndStartsAnew)
{
    TennisEngine game;
    for (int i = 0; i < TennisEngine::PointsToWin; ++i)
        game.pass({-0.999f, 0.6f}, {-0.1f, 0});
    game.play(6.5);
    EXPECT_EQ(game.score(), "0 : 5");
    EXPECT_EQ(game.caption(), "GAME OVER");
    game.play(0.3);
    EXPECT_EQ(game.score(), "0 : 0");
    EXPECT_EQ(game.caption(), "3");
}
