#include "../support/StagedEngine.h"
#include "zqLaserAceVisualizer.h"
#include "zqLaserAceWaves.h"

#include <gtest/gtest.h>

class AceEngine : public StagedEngine<zqLaserAceVisualizer>
{
public:
    using zqLaserAceVisualizer::m_match;

    /// An empty sky, in which nothing comes in before the test says so.
    AceEngine()
    {
        togglePlay();
        playSteps();
        m_match.player.spawnProtection = 0;
        feed(std::string(5000, zqLaserAceWaves::Nothing));
    }

    void feed(const std::string& commands)
    {
        m_match.level.commands = commands;
        m_match.level.commandIndex = 0;
    }
    /// A plane of this type that stands still.
    zqLaserAceGameElement& add(char symbol, const zqVec2& place)
    {
        zqLaserAceGameElement::Slots nextSlots;
        zqLaserAceGameElement& plane = m_match.enemies.emplace_back(zqLaserAceGameElement::launch(symbol, nextSlots));
        plane.position = place;
        plane.speed = 0;
        return plane;
    }
    zqLaserAceBoss& add(zqLaserAceBoss boss, const zqVec2& place)
    {
        boss.position = place;
        boss.verticalSpeed = 0;
        boss.guns.clear();
        return m_match.bosses.emplace_back(boss);
    }
    void shootAt(const zqVec2& place, int shots = 1)
    {
        m_match.playerBullets.insert(m_match.playerBullets.end(), size_t(shots), {place, {}});
    }
    void tap(Qt::Key key)
    {
        press(key);
        playSteps();
    }
    void die()
    {
        m_match.player.spawnProtection = 0;
        m_match.enemyBullets.push_back({m_match.player.position, {}});
        playSteps();
    }
};

TEST(LaserAce, PaysOnceForWhatAVolleyHits)
{
    AceEngine game;
    game.add('a', {0.5f, 0.5f});
    game.shootAt({0.5f, 0.5f}, 4);
    game.playSteps();
    EXPECT_EQ(game.m_match.score, 50);
    EXPECT_TRUE(game.m_match.enemies.empty());
    EXPECT_EQ(game.m_match.playerBullets.size(), 3U) << "the others fly on";

    game.m_match = {};
    game.m_match.extraLifeScore = 7960;
    game.add(zqLaserAceBoss::superBoss(), {0, 0.4f}).hitPoints = 2;
    game.shootAt({0.5f, 0.5f}, 4);
    game.playSteps();
    EXPECT_EQ(game.m_match.score, 20100);
    EXPECT_EQ(game.m_match.player.lives, 6);
}

TEST(LaserAce, GivesATokenForAWholeSquadron)
{
    AceEngine game;
    game.feed("v");
    game.playSteps(5);
    game.feed(std::string(5000, zqLaserAceWaves::Nothing));
    for (int plane = 1; plane <= 5; ++plane) {
        EXPECT_TRUE(game.m_match.powerups.empty());
        game.add('h', {0, 0.4f});
        game.shootAt({0, 0.4f});
        game.playSteps();
    }
    ASSERT_EQ(game.m_match.powerups.size(), 1U);
    EXPECT_EQ(game.m_match.score, 1000);
}

TEST(LaserAce, GrowsGunsWithEachTokenAndGetsABomb)
{
    AceEngine game;
    for (const size_t shots : {1U, 2U, 3U, 4U, 4U}) {
        game.m_match.playerBullets.clear();
        game.tap(Qt::Key_Space);
        EXPECT_EQ(game.m_match.playerBullets.size(), shots);
        game.tap(Qt::Key_B);
        game.m_match.powerups.push_back({game.m_match.player.position});
        game.playSteps();
    }
    game.add('a', {0.5f, 0.5f});
    game.add('e', {-0.5f, 0.5f});
    game.add(zqLaserAceBoss::miniBoss(), {0.5f, 0});
    const int score = game.m_match.score;
    game.tap(Qt::Key_B);
    EXPECT_TRUE(game.m_match.enemies.empty());
    EXPECT_EQ(game.m_match.bosses.size(), 1U);
    EXPECT_EQ(game.m_match.score, score);
    game.add('a', {0.5f, 0.5f});
    game.tap(Qt::Key_B);
    EXPECT_EQ(game.m_match.enemies.size(), 1U) << "one bomb a token";
}

TEST(LaserAce, LosesALifeAndItsGunsAndHoldsTheWavesBack)
{
    AceEngine game;
    game.m_match.player.powerupLevel = 4;
    game.m_match.player.hasBomb = true;
    game.die();
    EXPECT_FALSE(game.m_match.player.isAlive);
    EXPECT_EQ(game.m_match.player.lives, 4);
    game.m_match.extraLifeScore = 8001;
    const size_t command = game.m_match.level.commandIndex;
    game.m_match.powerups.push_back({game.m_match.player.position});
    game.press(Qt::Key_Space, 0.5);
    game.tap(Qt::Key_B);
    EXPECT_EQ(game.m_match.powerups.size(), 1U) << "a dead ship collects nothing";
    game.playSteps(40);
    EXPECT_EQ(game.caption(), "LIVES 5") << "with the one that a shot has earned since";
    game.playSteps(50);
    EXPECT_EQ(game.caption(), "LVL 1");
    EXPECT_EQ(game.m_match.level.commandIndex, command);
    game.m_match.powerups.clear();
    game.playSteps(30);
    EXPECT_TRUE(game.m_match.player.isAlive);
    EXPECT_EQ(game.m_match.player.powerupLevel, 0);
    EXPECT_TRUE(game.m_match.playerBullets.empty()) << "old presses are forgotten";
    game.tap(Qt::Key_Space);
    EXPECT_EQ(game.m_match.playerBullets.size(), 1U);

    game.add('a', game.m_match.player.position);
    game.playSteps();
    EXPECT_TRUE(game.m_match.enemies.empty());
    EXPECT_EQ(game.m_match.player.lives, 5) << "nobody kills it at once";
}

TEST(LaserAce, EndsWithoutLivesAndStartsAnew)
{
    AceEngine game;
    game.m_match.player.lives = 1;
    game.m_match.score = 70;
    game.die();
    game.playSteps(100);
    EXPECT_EQ(game.caption(), "GAME OVER Score 70");
    game.togglePlay();
    game.playSteps();
    EXPECT_EQ(game.m_match.player.lives, 5);
    EXPECT_TRUE(game.m_match.player.isAlive);
    EXPECT_EQ(game.m_match.score, 0);
    game.togglePlay();
    game.togglePlay();
    EXPECT_EQ(game.caption(), "PAUSE 2");
}

TEST(LaserAce, WaitsWithTheCarrierForTheLastBossAndThenBeginsTheNextLevel)
{
    AceEngine game;
    game.feed("s");
    game.add(zqLaserAceBoss::miniBoss(), {0.5f, 0}).hitPoints = 1;
    game.add(zqLaserAceBoss::miniBoss(), game.m_match.player.position + zqVec2(0, 0.5f));
    game.shootAt({0.5f, 0.05f});
    game.playSteps(6);
    EXPECT_EQ(game.m_match.bosses.size(), 1U);
    EXPECT_LE(game.m_match.lander, -1) << "another one lives";

    game.m_match.bosses[0].position = game.m_match.player.position;
    game.playSteps();
    EXPECT_TRUE(game.m_match.bosses.empty());
    EXPECT_GT(game.m_match.lander, 4) << "the ship was rammed by the last one";

    game.playSteps(150);
    EXPECT_TRUE(game.m_match.player.isAlive);
    EXPECT_EQ(game.caption(), "SCORE 2050");
    game.playSteps(140);
    EXPECT_EQ(game.caption(), "LVL 2");
    game.die();
    game.playSteps(140);
    EXPECT_EQ(game.m_match.levelNumber, 2) << "the level ends although the ship died behind its last wave";
    EXPECT_EQ(game.caption(), "");
}
