#include "../support/StagedEngine.h"
#include "zqBilliardVisualizer.h"

#include <gtest/gtest.h>

class BilliardEngine : public StagedEngine<zqBilliardVisualizer>
{
public:
    using zqBilliardVisualizer::m_match;
    using zqBilliardVisualizer::Match;

    BilliardEngine() { togglePlay(); }

    /// The cue strikes after so long a draw, and the ball rolls.
    void shoot(double seconds)
    {
        press(Qt::Key_A, seconds);
        for (int frame = 0; frame < 30 && m_match.stage != Rolling; ++frame)
            play(1.0 / 30);
        ASSERT_EQ(m_match.stage, Rolling);
    }
    /// How long the balls roll on.
    double wait()
    {
        int frames = 0;
        for (; m_match.stage == Rolling && frames < 1000; ++frames)
            play(1.0 / 30);
        return frames / 30.0;
    }
    bool isRolling() const { return m_match.stage == Rolling; }
    zqVec2 place(size_t ball) const { return m_match.balls.at(ball).position; }
    size_t count() const { return m_match.balls.size(); }
};

TEST(Billiard, KeepsBallsOnTheTableAndEndsEachShot)
{
    BilliardEngine game;
    zqRandomGenerator::instance()->seed(7);
    int racks = 0;
    for (int shot = 0; shot < 200; ++shot) {
        const size_t before = game.count();
        const zqVec2 way = game.place(0) - game.place(1);
        game.m_match.aim = std::atan2(way.y, way.x) + randRange(-0.1f, 0.1f);
        game.shoot(randRange(0.5f, 2.1f));
        EXPECT_LT(game.wait(), 16);
        racks += game.count() > before;
        for (const auto& ball : game.m_match.balls) {
            EXPECT_LT(std::abs(ball.position.x), 0.765f);
            EXPECT_LT(std::abs(ball.position.y), 0.375f);
        }
    }
    EXPECT_GT(racks, 1);
}

TEST(Billiard, GivesTheWholeSpeedOfAStraightHitToTheOtherBall)
{
    BilliardEngine game;
    game.m_match.balls.resize(2);
    game.shoot(2.1);
    game.play(1.2);
    EXPECT_NEAR(game.place(0).x, -0.29f, 0.01f) << "stops dead";
    EXPECT_LT(game.place(1).x, -0.4f);
    EXPECT_NEAR(game.wait(), 14, 1) << "and rolls on for long";
}

TEST(Billiard, DoesNotSteerABallThatRolls)
{
    BilliardEngine game;
    game.pressKey(Qt::Key_Up, true);
    game.play(0.5);
    const float aim = game.m_match.aim;
    EXPECT_NEAR(aim, 20 * zqMaths::Pi / 180, 0.02f);
    game.shoot(1);
    const float way = game.m_match.balls[0].velocity.toRadians();
    game.play(0.3);
    EXPECT_FLOAT_EQ(game.m_match.balls[0].velocity.toRadians(), way);
    game.pressKey(Qt::Key_Up, false);
    game.wait();
    game.play(0.5);
    EXPECT_EQ(game.m_match.aim, 0);
}

TEST(Billiard, KnowsOneSpeedOfAStickAndNoOtherKeys)
{
    BilliardEngine game;
    game.moveY(0.19);
    game.moveX(1);
    game.press(Qt::Key_Right, 0.5);
    game.press(Qt::Key_Space, 0.5);
    EXPECT_EQ(game.m_match.aim, 0);
    EXPECT_FALSE(game.isRolling());
    game.moveY(0.2);
    game.play(0.5);
    EXPECT_NEAR(game.m_match.aim, 20 * zqMaths::Pi / 180, 0.02f);
}

TEST(Billiard, StandsStillInAPause)
{
    BilliardEngine game;
    game.pressKey(Qt::Key_A, true);
    game.play(1);
    game.togglePlay();
    game.pressKey(Qt::Key_A, false);
    game.togglePlay();
    game.getReady();
    game.play(1);
    EXPECT_FALSE(game.isRolling()) << "who lets go in the pause doesn't mean to strike";
    EXPECT_EQ(game.m_match.strength, 0);

    game.shoot(2);
    game.togglePlay();
    const zqVec2 place = game.place(0);
    game.play(1);
    EXPECT_EQ(game.place(0), place);
}

TEST(Billiard, BringsTheBallOfTheCueBackBesideOthersAndRacksAnew)
{
    BilliardEngine game;
    const zqVec2 spot = game.place(0);
    game.m_match.balls.resize(2);
    game.m_match.balls[0].position = {0.65f, 0.3f};
    game.m_match.balls[1].position = spot;
    game.m_match.aim = zqMaths::Pi * 1.25f; // into the corner
    game.shoot(1);
    game.wait();
    EXPECT_EQ(game.count(), 2u);
    EXPECT_GT(game.place(0).distance(spot), 1.0f / 15);
    EXPECT_LT(game.place(0).distance(spot), 0.15f);

    game.m_match.balls[0].position = {0.3f, 0};
    game.m_match.balls[1].position = {0, 0.3f};
    game.m_match.aim = std::atan2(-0.3f, 0.3f);
    game.shoot(1);
    game.wait();
    EXPECT_EQ(game.count(), 7u);
}
