#include "../support/StagedEngine.h"
#include "zqZariVisualizer.h"

#include <gtest/gtest.h>

class ZariEngine : public StagedEngine<zqZariVisualizer>
{
public:
    using zqZariVisualizer::beginAttempt;
    using zqZariVisualizer::m_match;
    using zqZariVisualizer::screen;
    using zqZariVisualizer::step;

    ZariEngine() { begin(0); }

    /// Plays a level, without enemies, from the moment the player stands.
    void begin(int level)
    {
        reset();
        togglePlay();
        getReady();
        m_match.level = level;
        beginAttempt();
        for (zqZariScreen& screen : m_match.attempt.cave)
            screen.enemies.clear();
        play(1);
    }

    zqZariPlayer& player() { return m_match.attempt.player; }
    void putEnemy(const zqVec2& place) { screen().enemies = {{2, place, 0}}; }
    void putBurningBomb() { m_match.attempt.bomb = {player().feet(), player().screen, 1}; }
};

TEST(Zari, ABombOpensTheWayDown)
{
    ZariEngine game;
    ASSERT_TRUE(game.player().isStanding);
    game.press(Qt::Key_Right, 1);
    EXPECT_NEAR(game.player().position.x, -0.25f, 0.01f) << "the door holds";
    game.press(Qt::Key_Down, 0.1);
    game.press(Qt::Key_Left, 0.6);
    game.play(1.5);
    EXPECT_EQ(game.m_match.attempt.score, 25);
    game.press(Qt::Key_Right, 1.3);
    game.play(1);
    EXPECT_EQ(game.player().screen, 1);
    EXPECT_EQ(game.caption(), "");

    game.player().position = game.screen().targets[0];
    game.play(0.1);
    EXPECT_EQ(game.caption(), "LEVEL 2");
    EXPECT_EQ(game.m_match.score, 25);
    game.getReady();
    EXPECT_EQ(game.player().screen, 0);
    EXPECT_EQ(game.m_match.attempt.score, 0);
}

TEST(Zari, ABombShakesTheWallsUpAndRightLessAndLess)
{
    ZariEngine game;
    game.m_match.attempt.bomb = {{0.9f, 0.9f}, 0, 1};
    float reach = 0;
    for (int step = 0; step < 16; ++step) {
        game.step();
        const auto [x, y] = game.m_match.shift;
        EXPECT_GE(std::min(x, y), 0);
        reach = std::max({reach, x, y});
    }
    EXPECT_NEAR(reach, 0.22f, 0.03f);
    EXPECT_LT(game.m_match.shift.magnitude(), 0.025f);
}

TEST(Zari, DropsBombsOnAFloorOnlyAndOneAtATime)
{
    ZariEngine game;
    game.press(Qt::Key_Up, 0.4);
    game.press(Qt::Key_Down);
    game.play(2);
    EXPECT_EQ(game.m_match.attempt.bomb.steps, 0) << "a press in the air doesn't act later";
    game.press(Qt::Key_Down, 0.1);
    const zqVec2 place = game.m_match.attempt.bomb.position;
    game.press(Qt::Key_Left, 0.3);
    game.press(Qt::Key_Down, 0.1);
    EXPECT_EQ(game.m_match.attempt.bomb.position, place);
}

TEST(Zari, FliesUpAlongAWallWithoutSticking)
{
    ZariEngine game;
    game.pressKey(Qt::Key_Left, true);
    game.play(0.5);
    game.press(Qt::Key_Up, 1.5);
    EXPECT_NEAR(game.player().position.y + zqZariPlayer::HalfSize.y, 0.495f, 0.01f);
}

TEST(Zari, ADeathCostsTenPointsHoweverManyCausesItHas)
{
    ZariEngine game;
    game.m_match.score = 25;
    game.m_match.attempt.score = 100;
    game.putEnemy(game.player().position);
    game.putBurningBomb();
    game.screen().enemies.push_back({0, {0.9f, 0.9f}, 0}); // out of the bomb's reach
    game.play(0.1);
    EXPECT_EQ(game.caption(), "DEAD!");
    game.getReady();
    EXPECT_EQ(game.m_match.score, 15);
    EXPECT_EQ(game.m_match.attempt.score, 0) << "lost with the attempt";

    game.m_match.score = 7;
    game.putEnemy(game.player().position);
    game.play(0.1);
    EXPECT_EQ(game.m_match.score, 0);
}

TEST(Zari, ShotsHitEnemiesAndEndAtWalls)
{
    ZariEngine game;
    game.putEnemy(game.player().position + zqVec2(0.3f, 0.06f));
    game.press(Qt::Key_Space);
    game.play(0.3);
    EXPECT_TRUE(game.screen().enemies.empty());
    EXPECT_EQ(game.m_match.attempt.score, 100);
    game.putEnemy({0.3f, game.player().position.y});
    game.press(Qt::Key_Space);
    game.play(1);
    EXPECT_EQ(game.screen().enemies.size(), 1u) << "behind the door";
    EXPECT_TRUE(game.m_match.attempt.shots.empty());
}

TEST(Zari, FiresFourTimesASecondAtMostHoweverFastOneTaps)
{
    ZariEngine game;
    int shots = 0;
    for (int tap = 0; tap < 30; ++tap) {
        game.m_match.attempt.shots.clear();
        game.press(Qt::Key_Space);
        game.play(1.0 / 30);
        shots += int(game.m_match.attempt.shots.size());
    }
    EXPECT_EQ(shots, 4);
}

TEST(Zari, DeadlyWallsKillToTheTouch)
{
    ZariEngine game;
    game.begin(3);
    game.press(Qt::Key_Right, 0.3);
    EXPECT_EQ(game.caption(), "");
    game.press(Qt::Key_Right, 0.3);
    EXPECT_EQ(game.caption(), "DEAD!");
}

TEST(Zari, IsWonAfterTheLastLevel)
{
    ZariEngine game;
    game.begin(zqZariVisualizer::Levels - 1);
    game.screen().targets = {game.player().position};
    game.putBurningBomb(); // who reaches the target just then is through
    game.play(3);
    EXPECT_EQ(game.caption(), "You won!");
    EXPECT_EQ(game.playingState(), ZqGameState::GameOver);
    game.togglePlay();
    game.play(0.1);
    EXPECT_EQ(game.m_match.level, 0);
}
