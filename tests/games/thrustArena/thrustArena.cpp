#include "../support/StagedEngine.h"
#include "zqThrustArenaVisualizer.h"

#include <gtest/gtest.h>

class ThrustArenaEngine : public StagedEngine<zqThrustArenaVisualizer>
{
public:
    using zqThrustArenaVisualizer::isSafe;
    using zqThrustArenaVisualizer::m_match;
    using zqThrustArenaVisualizer::sendEnemies;

    ThrustArenaEngine() { togglePlay(); }

    /// As if the last of so many enemies had just been hit.
    void kill(int kills)
    {
        m_match.enemies.clear();
        m_match.kills = kills;
        sendEnemies();
    }

    template <class Kind> int count() const
    {
        return int(std::count_if(m_match.enemies.begin(), m_match.enemies.end(),
            [](const Enemy& enemy) { return dynamic_cast<Kind*>(enemy.get()); }));
    }

    template <class Kind> zqThrustArenaEnemy& leaveOne(const zqVec2& place)
    {
        m_match.enemies.clear();
        m_match.enemies.push_back(std::make_unique<Kind>());
        m_match.enemies[0]->position = place;
        return *m_match.enemies[0];
    }
};

TEST(ThrustArena, GreetsBeforeTheFirstWave)
{
    ThrustArenaEngine game;
    game.play(2.8);
    EXPECT_EQ(game.caption(), "Ready! Lives: 3");
    EXPECT_TRUE(game.m_match.enemies.empty());
    game.play(0.4);
    EXPECT_EQ(game.caption(), "");
    EXPECT_EQ(game.count<zqThrustArenaWanderer>(), 10);
}

TEST(ThrustArena, KillsDecideWhatComes)
{
    struct
    {
        int kills, enemies, walls, crossShooters, snipers;
    } const cases[]{{29, 8, 0, 0, 0}, {20, 8, 1, 0, 0}, {30, 5, 0, 1, 0}, {50, 2, 2, 0, 0}, {51, 1, 0, 0, 1},
        {100, 8, 0, 1, 0}, {150, 10, 0, 2, -1}, {259, 15, 0, 0, -1}};
    ThrustArenaEngine game;
    for (const auto& expected : cases) {
        game.kill(expected.kills);
        EXPECT_EQ(game.m_match.enemies.size(), size_t(expected.enemies)) << expected.kills;
        EXPECT_EQ(game.count<zqThrustArenaLaserWall>(), expected.walls) << expected.kills;
        EXPECT_EQ(game.count<zqThrustArenaCrossShooter>(), expected.crossShooters) << expected.kills;
        if (expected.snipers >= 0) {
            EXPECT_EQ(game.count<zqThrustArenaSniper>(), expected.snipers) << expected.kills;
        }
    }
}

TEST(ThrustArena, ABossComesAloneAndWithAWarning)
{
    ThrustArenaEngine game;
    game.play(4);
    game.kill(119);
    game.leaveOne<zqThrustArenaChaser>({0.3f, 0}).velocity = {};
    game.m_match.place = {};
    game.m_match.ship = {};
    game.press(Qt::Key_Space, 0.4);
    ASSERT_EQ(game.m_match.kills, 120);
    EXPECT_EQ(game.count<zqThrustArenaBossOne>(), 1);
    EXPECT_EQ(game.m_match.enemies.size(), 1u);
    EXPECT_EQ(game.caption(), "WARNING");
    EXPECT_TRUE(game.isSafe());
    game.m_match.enemies[0]->health = 1;
    game.m_match.bullets.push_back({game.m_match.enemies[0]->position, {}, true});
    game.play(0.1);
    EXPECT_EQ(game.m_match.enemies.size(), 8u);
}

TEST(ThrustArena, ALongerProtectionStays)
{
    ThrustArenaEngine game;
    game.m_match.safeUntil = 150;
    game.kill(30);
    EXPECT_EQ(game.m_match.safeUntil, 150);
}

TEST(ThrustArena, AChaserCostsALifeEveryFiveSeconds)
{
    ThrustArenaEngine game;
    game.play(3.2);
    game.leaveOne<zqThrustArenaChaser>({0.05f, 0});
    game.play(0.1);
    EXPECT_EQ(game.m_match.lives, 2);
    EXPECT_EQ(game.caption(), "Lives: 2");
    game.play(4.7);
    EXPECT_EQ(game.m_match.lives, 2);
    game.play(5.5);
    EXPECT_EQ(game.playingState(), ZqGameState::GameOver);
    EXPECT_EQ(game.caption(), "Game over! Score: 0");
}

TEST(ThrustArena, ItsBorderMovesWithALostLifeAndPushesWhoIsOutside)
{
    struct
    {
        float ship, boss; ///< heights
    } const cases[]{{1, 1.25f}, {-1, 0.25f}};
    for (const auto& expected : cases) {
        ThrustArenaEngine game;
        game.play(3.2);
        game.kill(120);
        game.m_match.safeUntil = 0;
        game.m_match.place = {0.5f, expected.ship};
        game.m_match.bullets.push_back({game.m_match.place, {}});
        game.play(0.1);
        ASSERT_EQ(game.m_match.lives, 2);
        EXPECT_NEAR(game.m_match.enemies[0]->position.x, 0, 0.01);
        EXPECT_NEAR(game.m_match.enemies[0]->position.y, expected.boss, 0.01);
    }
}

TEST(ThrustArena, NothingHurtsRightBehindAPause)
{
    ThrustArenaEngine game;
    game.play(4);
    game.togglePlay();
    game.togglePlay();
    game.getReady();
    game.play(2.8);
    EXPECT_TRUE(game.isSafe());
    EXPECT_EQ(game.caption(), "Ready! Lives: 3");
    game.play(0.3);
    EXPECT_FALSE(game.isSafe());
    EXPECT_EQ(game.caption(), "");
}

TEST(ThrustArena, TurnsToTheSideOfTheKey)
{
    ThrustArenaEngine game;
    game.getReady();
    const float before = game.m_match.ship.angle;
    game.press(Qt::Key_Left, 0.1);
    EXPECT_GT(game.m_match.ship.angle, before) << "counter-clockwise";
}

TEST(ThrustArena, FiresTenTimesASecondAtMost)
{
    ThrustArenaEngine game;
    for (int frame = 0; frame < 27; ++frame)
        game.press(Qt::Key_Space, 0.03);
    EXPECT_EQ(game.m_match.bullets.size(), 9u);
}

TEST(ThrustArena, ALaserBurnsWhereItIsSeen)
{
    zqThrustArenaLaserWall wall(zqMaths::Pi / 2);
    wall.position = {0, -1};
    const auto isBurnt = [&wall](float x, float y) {
        return wall.isAimedAt({x - 0.05f, y - 0.05f, 0.1f, 0.1f});
    };
    EXPECT_TRUE(isBurnt(0.04f, 1));
    EXPECT_TRUE(isBurnt(-0.04f, 0));
    EXPECT_FALSE(isBurnt(0.06f, 0));
    EXPECT_FALSE(isBurnt(-0.06f, 0));
    EXPECT_FALSE(isBurnt(0, -1.2f)) << "behind it";
}

TEST(ThrustArena, ASniperFiresAfterEightSeconds)
{
    ThrustArenaEngine game;
    game.play(3.2);
    const zqThrustArenaEnemy& sniper = game.leaveOne<zqThrustArenaSniper>({0.9f, 0.9f});
    game.play(7.8);
    EXPECT_EQ(sniper.laser, zqThrustArenaEnemy::Laser::Charging);
    EXPECT_EQ(game.m_match.lives, 3);
    game.play(0.4);
    EXPECT_EQ(game.m_match.lives, 2);
    game.play(1);
    EXPECT_EQ(sniper.laser, zqThrustArenaEnemy::Laser::Off);
}
