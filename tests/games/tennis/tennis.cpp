#include "../support/StagedEngine.h"
#include "zqTennisVisualizer.h"

#include <gtest/gtest.h>

class TennisEngine : public StagedEngine<zqTennisVisualizer>
{
public:
    using zqTennisVisualizer::m_ball;
    using zqTennisVisualizer::m_left;
    using zqTennisVisualizer::m_right;
    using zqTennisVisualizer::m_velocity;

    TennisEngine() { togglePlay(); }

    std::string score() const { return m_scoreLabel.getText().toStdString(); }
    std::string status() const { return m_statusLabel.getText().toStdString(); }

    /// Lets the ball fly past the paddle that it is put before.
    void pass(const zqVec2& ball, const zqVec2& velocity)
    {
        getReady();
        m_ball = ball;
        m_velocity = velocity;
        (ball.x < 0 ? m_left : m_right).y = ball.y > 0 ? -0.99f : 0.49f;
        advance(0.01f);
    }
};

static float degrees(const zqVec2& velocity)
{
    return std::atan2(velocity.y, velocity.x) * 180 / float(M_PI);
}

TEST(Tennis, MovesAfterTheCountdown)
{
    TennisEngine game;
    game.moveUp(true);
    game.play(1);
    EXPECT_EQ(game.m_ball, zqVec2(0, 0));
    EXPECT_FLOAT_EQ(game.m_left.y, -0.25f);
    game.getReady();
    game.play(0.2);
    EXPECT_EQ(game.m_ball, zqVec2(0.12f, 0.18f));
    EXPECT_NEAR(game.m_left.y, 0.05f, 0.01f);
    game.play(2);
    EXPECT_FLOAT_EQ(game.m_left.y, 0.49f) << "the wall";
    game.moveUp(false);
    game.moveY(-1);
    game.play(0.2);
    EXPECT_NEAR(game.m_left.y, 0.04f, 0.01f);
}

TEST(Tennis, ReturnsTheBallAtTheAngleOfThePlaceThatItMeets)
{
    struct Case
    {
        float x, height; ///< of the ball above the paddle's lower end
        float angle;
    };
    for (const Case& c : {Case{-0.98f, 0.25f, 0}, {-0.98f, 0.5f, 78.75f}, {-0.98f, 0, -78.75f}, {0.98f, 0.25f, 180},
             {0.98f, 0.375f, 180 - 39.375f}, {1.05f, 0.125f, -180 + 39.375f}}) {
        TennisEngine game;
        game.getReady();
        game.m_left.y = game.m_right.y = -0.1f;
        game.m_ball = {c.x, -0.1f + c.height};
        game.m_velocity = {std::copysign(1.0f, c.x), 0};
        game.advance(1e-5f);
        EXPECT_NEAR(degrees(game.m_velocity), c.angle, 0.1f) << c.x << " " << c.height;
        EXPECT_NEAR(game.m_velocity.magnitude(), 1, 1e-4f);
        EXPECT_EQ(game.score(), "0 : 0");
    }
}

TEST(Tennis, ServesTowardsTheLoserHalfAsSteep)
{
    TennisEngine game;
    game.pass({0.999f, 0.6f}, {0.866f, 0.5f});
    EXPECT_EQ(game.score(), "1 : 0");
    EXPECT_EQ(game.status(), "3");
    EXPECT_EQ(game.m_ball, zqVec2(0, 0));
    EXPECT_NEAR(degrees(game.m_velocity), -15, 0.1f);
    game.pass({-0.999f, 0.6f}, {-0.866f, -0.5f});
    EXPECT_EQ(game.score(), "1 : 1");
    EXPECT_NEAR(degrees(game.m_velocity), 165, 0.1f);
}

TEST(Tennis, EndsAtFivePointsAndStartsAnew)
{
    const auto lose = [](TennisEngine& game) {
        for (int i = 0; i < TennisEngine::PointsToWin; ++i)
            game.pass({-0.999f, 0.6f}, {-1, 0});
        EXPECT_EQ(game.score(), "0 : 5");
        EXPECT_EQ(game.status(), "GAME OVER");
    };
    TennisEngine game;
    lose(game);
    game.play(6.5);
    EXPECT_EQ(game.status(), "GAME OVER");
    game.play(0.3);
    EXPECT_EQ(game.score(), "0 : 0");
    EXPECT_EQ(game.status(), "3");

    lose(game);
    game.reset();
    game.togglePlay();
    game.pass({0.999f, 0.6f}, {1, 0});
    game.play(7);
    EXPECT_EQ(game.score(), "1 : 0") << "the old match is forgotten";
}

TEST(Tennis, StandsStillWhilePaused)
{
    TennisEngine game;
    game.getReady();
    game.play(0.5);
    game.togglePlay();
    const zqVec2 ball = game.m_ball;
    const float computer = game.m_right.y;
    game.moveY(1);
    game.play(1);
    EXPECT_EQ(game.m_ball, ball);
    EXPECT_EQ(game.m_right.y, computer);
    EXPECT_EQ(game.status(), "PAUSE");
}

TEST(Tennis, IsAsFastAtEveryFrameRate)
{
    for (const int fps : {15, 30, 60}) {
        TennisEngine game;
        game.getReady();
        game.play(1.2, fps);
        EXPECT_NEAR(game.m_ball.x, 0.72f, 0.03f) << fps;
    }
}
