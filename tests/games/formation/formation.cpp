#include "../support/StagedEngine.h"
#include "zqFormationStages.h"
#include "zqFormationVisualizer.h"

#include <gtest/gtest.h>

using Enemy = zqFormationEnemy;
using Player = zqFormationPlayer;

class FormationEngine : public StagedEngine<zqFormationVisualizer>
{
public:
    using zqFormationVisualizer::loadNewLevel;
    using zqFormationVisualizer::m_match;
    using zqFormationVisualizer::step;

    explicit FormationEngine(int level = 1)
    {
        togglePlay();
        m_match.level = level;
        loadNewLevel();
        getReady();
    }

    /// Until everybody has taken a place, with nobody to attack; false after so many seconds.
    bool lineUp(int seconds)
    {
        for (int i = 0; i < seconds * 30; ++i) {
            m_match.player.invulnerable = 10;
            step();
            if (m_match.squad.entering == 0)
                return true;
        }
        return false;
    }

    Enemy& boss() { return m_match.enemies[8]; }

    /// Lets a single boss steal the ship; returns while the ship hangs in the beam.
    void letCatch()
    {
        ASSERT_TRUE(lineUp(60));
        const Enemy only = boss();
        m_match.enemies = {only};
        m_match.player.invulnerable = 0;
        for (int i = 0; i < 900 && m_match.player.stage != Player::Pulled; ++i) {
            m_match.player.position.x = boss0().position.x;
            m_match.squad.shots.clear();
            step();
        }
        ASSERT_EQ(m_match.player.stage, Player::Pulled);
    }

    Enemy& boss0() { return m_match.enemies.front(); }

    void kill(Enemy& enemy)
    {
        enemy.hitPoints = 1;
        m_match.shots = {{enemy.position + zqVec2(m_match.squad.offset, 0), {}}};
    }

    float frameSeconds() const { return m_renderer->getLastFrameDeltaSeconds(); }
};

TEST(Formation, FliesThroughTheKeysOfItsPathsAndOnRoundTheRing)
{
    CSPLine line({{0, 0}, {1, 0.5f}, {2, 0}, {1, -1}});
    line.SetBias(-5);
    line.SetContinuity(0.3f);
    for (int i = -8; i < 12; ++i)
        EXPECT_EQ(line.Point(float(i)), line.keys()[size_t(i + 8) % 4]) << i;
    EXPECT_EQ(line.Point(3.5f), line.Point(-0.5f));
    line.SetTension(2);
    EXPECT_EQ(line.Point(0.5f), zqVec2(0.5f, 0.25f)) << "straight between two stops";
    EXPECT_EQ(CSPLine().Point(3), zqVec2());
}

TEST(Formation, RecruitsALevel)
{
    const std::vector<CSPLine> paths = zqFormationStages::makePaths();
    struct Case
    {
        int level;
        size_t count;
        Enemy::Role last;
    };
    for (const Case& c : {Case{1, 40, Enemy::Member}, {2, 40, Enemy::Member}, {3, 40, Enemy::Flyer},
             {4, 42, Enemy::Diver}, {8, 40, Enemy::Flyer}, {25, 60, Enemy::Diver}}) {
        const std::vector<Enemy> enemies = zqFormationStages::recruit(c.level, paths);
        EXPECT_EQ(enemies.size(), c.count) << c.level;
        EXPECT_EQ(enemies.back().role, c.last) << c.level;
    }
}

TEST(Formation, GetsEverybodyIntoPlaceWithoutAFlicker)
{
    for (const int level : {1, 2, 4, 25, 120}) {
        FormationEngine game(level);
        EXPECT_TRUE(game.lineUp(60)) << level;
        EXPECT_EQ(game.m_match.enemies.size(), 40u) << "the extra divers are gone";
    }
    FormationEngine game(25);
    for (int i = 0; i < 40 * 30; ++i) {
        game.m_match.player.invulnerable = 1;
        game.play(0.03);
        ASSERT_LT(game.frameSeconds(), 0.05f) << i;
    }
}

TEST(Formation, StealsTheShipAndGivesItBackAsASecondOne)
{
    FormationEngine game;
    game.letCatch();
    for (int i = 0; i < 90 && game.m_match.player.stage == Player::Pulled; ++i)
        game.step();
    ASSERT_EQ(game.m_match.player.stage, Player::Captured);
    EXPECT_EQ(game.m_match.player.position, Player::Start);
    EXPECT_EQ(game.m_match.player.spin, 0);
    EXPECT_EQ(game.m_match.player.ships, 1);
    EXPECT_TRUE(game.boss0().holdsShip);
    game.kill(game.boss0());
    game.step();
    EXPECT_EQ(game.m_match.player.ships, 2);
    EXPECT_EQ(game.m_match.player.stage, Player::Free);
}

TEST(Formation, FreesTheShipWhenItsThiefIsShot)
{
    FormationEngine game;
    game.letCatch();
    const Enemy another = game.boss0();
    game.m_match.enemies.push_back(another);
    game.m_match.enemies.back().isPulling = false;
    game.m_match.enemies.back().beamSeconds = 0;
    game.m_match.enemies.back().position = {0, 0.9f};
    game.kill(game.boss0());
    game.step();
    EXPECT_EQ(game.m_match.player.stage, Player::Free);
    EXPECT_EQ(game.m_match.player.position, Player::Start);
    EXPECT_EQ(game.m_match.player.ships, 1);
}

TEST(Formation, GivesANewShipAndTheSameLevelToWhoDiesEarly)
{
    FormationEngine game;
    game.m_match.enemies.pop_back();
    game.m_match.player.invulnerable = 0;
    game.m_match.squad.shots = {{Player::Start, {}}, {{0, 0.9f}, {0, 3}}};
    game.step();
    EXPECT_EQ(game.caption(), "DEAD!");
    EXPECT_EQ(game.m_match.player.ships, 0);
    EXPECT_TRUE(game.m_match.squad.shots.empty());
    game.press(Qt::Key_Space, 1);
    EXPECT_TRUE(game.m_match.shots.empty()) << "a wreck doesn't fire";
    game.play(1.2);
    EXPECT_EQ(game.caption(), "LEVEL 1");
    EXPECT_EQ(game.m_match.enemies.size(), 40u);
    EXPECT_EQ(game.m_match.player.ships, 1);
}

TEST(Formation, AddsTheBonusBehindAChallengeStage)
{
    FormationEngine game(3);
    game.m_match.enemies = {game.m_match.enemies.front()};
    const int points = game.m_match.enemies.front().points();
    game.m_match.bonus = 1000;
    game.m_match.enemies.front().position = {0, 0};
    game.kill(game.m_match.enemies.front());
    game.step();
    EXPECT_EQ(game.m_match.level, 4);
    game.play(0.1);
    EXPECT_GT(game.m_match.score, 0);
    EXPECT_LT(game.m_match.score, 1000) << "it runs";
    game.getReady();
    EXPECT_EQ(game.m_match.score, 1000 + 2 * points);
}

TEST(Formation, DropsEveryShotOutsideThePicture)
{
    FormationEngine game;
    game.m_match.player.invulnerable = 10;
    game.m_match.squad.shots = {{{0, 0}, {0, 1}}, {{0, 0}, {1, 0}}, {{0, 0}, {-1, -1}}};
    game.play(1.2);
    EXPECT_TRUE(game.m_match.squad.shots.empty());
}
