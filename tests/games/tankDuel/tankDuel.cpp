#include "../support/StagedEngine.h"
#include "zqTankDuelVisualizer.h"

#include <gtest/gtest.h>

class TankDuelEngine : public StagedEngine<zqTankDuelVisualizer>
{
public:
    using zqTankDuelVisualizer::m_match;
    using zqTankDuelVisualizer::maze;

    TankDuelEngine()
    {
        togglePlay();
        getReady();
    }

    /// A missile of the player in the middle of each enemy.
    void shootAll()
    {
        for (const zqTankDuelEnemy& enemy : m_match.enemies)
            m_match.missiles.push_back({enemy.position, {}, true, 1});
        play(0.05);
    }
};

static zqTankDuelEnemy enemyAt(const zqVec2& position)
{
    return zqTankDuelEnemy(position, 1);
}

TEST(TankDuel, GoesOnThroughWavesAndMazes)
{
    TankDuelEngine game;
    const std::vector<size_t> tanks{2, 4, 2, 4, 4, 2, 3, 4, 2};
    const std::vector<int> levels{1, 1, 2, 2, 2, 3, 3, 3, 4};
    for (size_t wave = 0; wave < tanks.size(); ++wave) {
        EXPECT_EQ(game.m_match.enemies.size(), tanks[wave]) << wave;
        EXPECT_EQ(game.m_match.level, levels[wave]) << wave;
        for (const zqTankDuelEnemy& enemy : game.m_match.enemies)
            EXPECT_TRUE(game.maze().hasRoomFor(enemy.box())) << wave;
        EXPECT_TRUE(game.maze().hasRoomFor(game.m_match.player.box())) << wave;
        game.shootAll();
    }
    EXPECT_EQ(game.m_match.score, 2700);
}

TEST(TankDuel, FiresAlongTheBarrelAtMostEveryThreeQuartersOfASecond)
{
    TankDuelEngine game;
    game.m_match.player.position = {0, -0.9f};
    game.pressKey(Qt::Key_Left, true);
    game.play(0.1);
    game.press(Qt::Key_Space, 0.034);
    game.pressKey(Qt::Key_Left, false);
    ASSERT_EQ(game.m_match.missiles.size(), 1u);
    const zqVec2 way = game.m_match.missiles[0].velocity;
    EXPECT_GT(way.y, 0.3f) << "left is counter-clockwise";
    EXPECT_NEAR(way.toRadians(), game.m_match.player.aim, 0.2f);
    EXPECT_LT(game.m_match.player.hull, game.m_match.player.aim - 0.2f) << "the hull lags behind";
    game.press(Qt::Key_Space, 0.6);
    EXPECT_EQ(game.m_match.missiles.size(), 1u);
    game.press(Qt::Key_Space, 0.2);
    EXPECT_EQ(game.m_match.missiles.size(), 2u);
}

TEST(TankDuel, WallsStopWhatFliesAndWhoDrives)
{
    TankDuelEngine game;
    game.m_match.enemies = {enemyAt({0.5f, 0.5f})};
    game.shootAll();
    EXPECT_EQ(game.m_match.score, 0) << "inside a wall";
    game.m_match.player.position = {0.5f, 0};
    game.m_match.player.aim = zqMaths::Pi / 2;
    game.press(Qt::Key_Up, 2);
    EXPECT_NEAR(game.m_match.player.box().top(), 0.195f, 0.005f);
    const zqVec2 stopped = game.m_match.player.position;
    game.m_match.player.aim = 1;
    game.press(Qt::Key_Up, 0.5);
    EXPECT_NEAR(game.m_match.player.position.x, stopped.x, 0.01f) << "nobody slides along";
}

TEST(TankDuel, OfTwoOppositeKeysTheLaterOneCounts)
{
    TankDuelEngine game;
    const auto turnedIn = [&game](double seconds) {
        const float before = game.m_match.player.aim;
        game.play(seconds);
        return game.m_match.player.aim - before;
    };
    game.pressKey(Qt::Key_Left, true);
    EXPECT_GT(turnedIn(0.1), 0.2f);
    game.pressKey(Qt::Key_Right, true);
    EXPECT_LT(turnedIn(0.1), -0.2f);
    game.pressKey(Qt::Key_Right, false);
    EXPECT_GT(turnedIn(0.1), 0.2f) << "it is still held";
}

TEST(TankDuel, AStickReversesAtHalfSpeed)
{
    const auto drive = [](const std::function<void(TankDuelEngine&)>& hold) {
        TankDuelEngine game;
        hold(game);
        game.play(0.5);
        return game.m_match.player.position.x;
    };
    const float keyed = drive([](TankDuelEngine& game) { game.pressKey(Qt::Key_Down, true); });
    const float pushed = drive([](TankDuelEngine& game) { game.moveY(-1); });
    EXPECT_LT(keyed, -0.2f);
    EXPECT_NEAR(pushed, keyed / 2, 0.01f);
}

TEST(TankDuel, EnemiesTakeAimOnlyWhileTheySee)
{
    const zqTankDuelMaze& maze = zqTankDuelMaze::get(0);
    zqTankDuelEnemy enemy = enemyAt({0, 0});
    const zqVec2 inSight(0, 0.9f);
    const zqVec2 behindWall(0.7f, 0.7f);
    const auto hunt = [&](const zqVec2& player, float seconds) {
        for (float time = 0; time < seconds; time += 0.1f) {
            enemy.position = {}; // or he drives to where he sees the player
            if (enemy.hunt(player, maze, 0.1f))
                return true;
        }
        return false;
    };
    EXPECT_FALSE(hunt(inSight, 1.8f));
    EXPECT_FALSE(hunt(behindWall, 0.1f));
    EXPECT_FALSE(hunt(inSight, 1.8f)) << "from the beginning";
    EXPECT_TRUE(hunt(inSight, 0.4f));
    EXPECT_FALSE(hunt(behindWall, 5));
}

TEST(TankDuel, EnemiesStayOutOfWalls)
{
    for (int index = 0; index < zqTankDuelMaze::Count; ++index) {
        const zqTankDuelMaze& maze = zqTankDuelMaze::get(index);
        zqTankDuelEnemy enemy = enemyAt(maze.start);
        for (int i = 0; i < 20000; ++i) {
            enemy.hunt({9, 9}, maze, 1.0f / 60);
            ASSERT_TRUE(maze.hasRoomFor(enemy.box())) << index << ": " << enemy.position.x << " " << enemy.position.y;
        }
    }
}

TEST(TankDuel, HullsTurnTheShorterWay)
{
    zqTankDuelTank tank;
    tank.hull = 3;
    tank.aim = -3;
    tank.turnHull(0.5f);
    EXPECT_NEAR(std::abs(std::remainder(tank.hull, zqMaths::TwoPi)), zqMaths::Pi, 0.01f);
}

TEST(TankDuel, EndsWithTheFifthHit)
{
    TankDuelEngine game;
    for (int hit = 1; hit <= 5; ++hit) {
        EXPECT_EQ(game.playingState(), ZqGameState::InGame);
        game.m_match.dashers = {{game.m_match.player.position, 0}};
        game.play(0.05);
    }
    EXPECT_EQ(game.playingState(), ZqGameState::GameOver);
    EXPECT_EQ(game.caption(), "Game over! 0");
    game.togglePlay();
    game.getReady();
    EXPECT_EQ(game.m_match.lives, 5);
}
