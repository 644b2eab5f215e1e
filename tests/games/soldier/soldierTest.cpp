#include "../support/StagedEngine.h"
#include "zqSoldierVisualizer.h"

#include <gtest/gtest.h>

#include <map>

using Kind = zqSoldierKind;

static constexpr float StartY = -0.9f;
static constexpr float BandTop = -0.36f;

class SoldierEngine : public StagedEngine<zqSoldierVisualizer>
{
public:
    using zqSoldierVisualizer::handlePlayerDied;
    using zqSoldierVisualizer::m_captions;
    using zqSoldierVisualizer::m_match;

    explicit SoldierEngine(int map = 0)
    {
        togglePlay();
        play(0.05);
        m_match.mapIndex = map;
        setUpLevel();
    }

    /// A player who can be hit, on a field where only these stand.
    void clear()
    {
        m_match.field.enemies.clear();
        m_match.field.obstacles.clear();
        m_match.player.invulnerableTimer = 0;
    }
    zqSoldierGameElement& add(char symbol, const zqVec2& place)
    {
        return m_match.field.enemies.emplace_back(*Kind::of(symbol), place);
    }
    void shootAt(const zqVec2& place, int bullets)
    {
        for (int i = 0; i < bullets; ++i)
            m_match.field.playerBullets.push_back({place, {}, 0, 10});
    }
    /// The end of the map comes into view.
    void reachExit()
    {
        m_match.field.scrollPosition = m_match.field.levelLength;
        m_match.player.position = {0, BandTop};
        press(Qt::Key_Up, 0.1);
    }
};

/// Walks a box as wide as the player from the start to the end, never down.
static bool canBeWalked(const std::vector<zqRect>& walls, float end)
{
    static constexpr float Step = 0.02f;
    static constexpr int Columns = 88;
    std::vector<bool> reached(Columns + 1, false);
    reached[Columns / 2] = true;
    for (float y = StartY; y < end; y += Step) {
        std::vector<zqRect> near;
        for (const zqRect& wall : walls)
            if (wall.top() > y && wall.bottom() < y + 0.3f)
                near.push_back(wall);
        std::vector<bool> isFree(Columns + 1);
        for (int i = 0; i <= Columns; ++i) {
            const zqRect body = zqSoldierFigure::Box.moved({float(i - Columns / 2) * Step, y});
            isFree[size_t(i)]
                = std::none_of(near.begin(), near.end(), [&](const zqRect& wall) { return wall.overlaps(body); });
        }
        for (size_t i = 0; i <= Columns; ++i)
            reached[i] = isFree[i] && (reached[i] || (i > 0 && reached[i - 1]));
        for (size_t i = Columns; i-- > 0;)
            reached[i] = isFree[i] && (reached[i] || reached[i + 1]);
        if (std::none_of(reached.begin(), reached.end(), [](bool is) { return is; }))
            return false;
    }
    return true;
}

TEST(Soldier, CanWalkThroughEveryMap)
{
    struct Case
    {
        float length;
        const char* symbols; ///< what has to be there, sorted
    };
    const std::vector<Case> maps{
        {19.8f, "A2 C1 E1 M1 b2 c2 d4 e4 f6 g1 i2 k1 u5 obstacles 45"},
        {30.3f, "A1 B2 E1 F8 H1 J1 K2 M1 R2 a3 b1 e13 i1 j1 k6 m1 u5 obstacles 45"},
        {33.45f, "A3 E1 M1 N1 Q5 a1 b1 e11 g2 i7 j1 k4 n2 u5 obstacles 76"},
        {43.8f, "A3 E1 H2 K8 Q1 R6 a1 b1 e13 f2 i2 k10 m2 n2 u5 obstacles 45"},
    };
    for (size_t i = 0; i < maps.size(); ++i) {
        const SoldierEngine game{int(i)};
        const auto& field = game.m_match.field;
        EXPECT_FLOAT_EQ(field.levelLength, maps[i].length);

        std::map<char, int> counts;
        std::vector<zqRect> walls;
        for (const zqSoldierGameElement& enemy : field.enemies) {
            ++counts[enemy.kind->symbol];
            if (enemy.kind->symbol == 'R')
                walls.push_back(enemy.box());
        }
        for (const auto& obstacle : field.obstacles)
            walls.push_back(obstacle.box.moved(obstacle.position));
        std::string symbols;
        for (const auto& [symbol, count] : counts)
            symbols += symbol + std::to_string(count) + ' ';
        EXPECT_EQ(symbols + "obstacles " + std::to_string(field.obstacles.size()), maps[i].symbols);
        EXPECT_TRUE(canBeWalked(walls, field.levelLength + BandTop)) << "map " << i + 1;
    }
}

TEST(Soldier, RollsTheMapByWhatHeReallyWalks)
{
    SoldierEngine game;
    game.clear();
    game.m_match.player.position = {0, BandTop};
    game.press(Qt::Key_Up, 1);
    EXPECT_NEAR(game.m_match.field.scrollPosition, 30 * 0.026f, 0.03f);

    game.m_match.field.obstacles.push_back({"rock", {0, BandTop + 0.25f}, {-0.11f, 0, 0.21f, 0.14f}});
    const float before = game.m_match.field.scrollPosition;
    game.press(Qt::Key_Up, 40);
    EXPECT_NEAR(game.m_match.field.scrollPosition, before, 0.03f) << "a rock stops him";
    EXPECT_FALSE(game.m_match.field.levelExitReached);

    game.m_match.field.obstacles.push_back({"rock", {0.2f, BandTop}, {-0.11f, 0, 0.21f, 0.14f}});
    game.pressKey(Qt::Key_Up, true);
    game.press(Qt::Key_Right, 2);
    EXPECT_LT(game.m_match.player.position.x, 0.05f) << "an inner corner holds him, too";
}

TEST(Soldier, KillsEachEnemyOnce)
{
    SoldierEngine game;
    game.clear();
    const zqVec2 place(0.3f, 0.1f);
    game.add('c', place);
    game.add('c', {-0.5f, 0.4f});
    game.add('C', {0.6f, 0.6f});
    game.m_match.field.captorCount = 2;
    game.shootAt(place + zqVec2(0, 0.1f), 3);
    game.playSteps();
    EXPECT_EQ(game.m_match.score, 1000);
    EXPECT_EQ(game.m_match.field.captorCount, 1);

    game.shootAt({-0.5f, 0.5f}, 1);
    game.playSteps();
    EXPECT_EQ(game.m_match.score, 2000);
    game.playSteps(30);
    EXPECT_EQ(game.m_match.field.enemies.back().position(), zqVec2(0.6f, 0.6f)) << "the captive is free and waits";
    game.m_match.player.position = {0.6f, 0.5f};
    game.playSteps();
    EXPECT_EQ(game.m_match.player.lives, 6);
    EXPECT_EQ(game.m_match.score, 3000);
}

TEST(Soldier, LeavesNoBodyOfWhoSteppedOutOfABuilding)
{
    SoldierEngine game;
    game.clear();
    game.m_match.field.enemies.push_back(zqSoldierGameElement::dropped({0.3f, 0.4f}));
    game.add('e', {-0.3f, 0.4f});
    game.shootAt({0.3f, 0.5f}, 1);
    game.shootAt({-0.3f, 0.5f}, 1);
    game.playSteps();
    EXPECT_EQ(game.m_match.score, 700);
    ASSERT_EQ(game.m_match.field.enemies.size(), 1U);
    EXPECT_TRUE(game.m_match.field.enemies[0].isBody);
}

TEST(Soldier, ThrowsTheGrenadeWhenHeStopsShooting)
{
    SoldierEngine game;
    game.clear();
    game.add('a', {0.3f, 0.4f});
    game.pressKey(Qt::Key_Space, true);
    game.playSteps(3);
    game.press(Qt::Key_B);
    game.playSteps(3);
    EXPECT_EQ(game.m_match.player.grenades, 6);
    game.pressKey(Qt::Key_Space, false);
    game.playSteps(2);
    EXPECT_EQ(game.m_match.player.grenades, 5);
    game.playSteps(20);
    EXPECT_TRUE(game.m_match.field.enemies.empty()) << "the blast reaches further than the grenade";
    EXPECT_EQ(game.m_match.score, 1000);
}

TEST(Soldier, LosesALifeAndComesBackUntilNoneIsLeft)
{
    SoldierEngine game;
    game.clear();
    for (int lives = 4; lives > 0; --lives) {
        game.handlePlayerDied();
        game.handlePlayerDied();
        EXPECT_EQ(game.m_match.player.lives, lives);
        game.playSteps(40);
        EXPECT_EQ(game.caption(), "LIVES " + std::to_string(lives));
        game.playSteps(100);
        EXPECT_TRUE(game.m_match.player.alive);
        game.handlePlayerDied();
        EXPECT_EQ(game.m_match.player.lives, lives) << "nobody hits him at once";
        game.playSteps(60);
    }
    game.handlePlayerDied();
    game.playSteps(100);
    EXPECT_EQ(game.caption(), "GAME OVER SCORE 0");
    EXPECT_TRUE(game.isInPlay()) << "the battle goes on behind it";
    game.playSteps(40);
    EXPECT_EQ(game.playingState(), ZqGameState::GameOver);
    game.togglePlay();
    game.playSteps(2);
    EXPECT_EQ(game.m_match.player.lives, 5);
    EXPECT_TRUE(game.m_match.player.alive);
    game.togglePlay();
    game.togglePlay();
    EXPECT_EQ(game.caption(), "PAUSE 2");
}

TEST(Soldier, RestsAfterHisDeathUntilKeysArePressedAnew)
{
    SoldierEngine game;
    game.clear();
    game.pressKey(Qt::Key_Space, true);
    game.pressKey(Qt::Key_Right, true);
    game.playSteps(2);
    game.handlePlayerDied();
    game.playSteps(60);
    game.pressKey(Qt::Key_Up, true);
    game.playSteps(80);
    EXPECT_TRUE(game.m_match.player.alive);
    EXPECT_TRUE(game.m_match.field.playerBullets.empty());
    EXPECT_EQ(game.m_match.player.position.x, 0);
    EXPECT_GT(game.m_match.player.position.y, StartY) << "an arrow pressed meanwhile counts";
}

TEST(Soldier, HitsNobodyWhereHisBulletsEnd)
{
    for (const auto& [distance, isHit] : {std::pair(0.8f, true), std::pair(0.9f, false)}) {
        SoldierEngine game;
        game.clear();
        game.add('u', {0, StartY + distance});
        game.press(Qt::Key_Space);
        game.playSteps(12);
        EXPECT_EQ(game.m_match.field.enemies[0].isBody, isHit) << distance;
    }
}

TEST(Soldier, MustGetRidOfTheExitGuards)
{
    SoldierEngine game;
    game.reachExit();
    EXPECT_TRUE(game.m_match.field.levelExitReached);
    game.m_match.player.invulnerableTimer = 1000;
    game.playSteps(160);
    EXPECT_TRUE(game.isInPlay()) << "they are on their way";

    for (zqSoldierGameElement& enemy : game.m_match.field.enemies)
        enemy.fall(1);
    game.m_match.player.invulnerableTimer = 0;
    game.handlePlayerDied();
    game.playSteps(100);
    EXPECT_EQ(game.m_match.mapIndex, 0) << "a dead player wins nothing";
    game.playSteps(60);
    EXPECT_EQ(game.caption(), "SCORE 0");
    game.getReady();
    EXPECT_EQ(game.m_match.mapIndex, 1);
    EXPECT_EQ(game.m_match.levelNumber, 2);
    EXPECT_TRUE(game.m_match.player.alive);
}

TEST(Soldier, MeetsFasterBulletsAfterTheLastMap)
{
    SoldierEngine game;
    for (const float speed : {0.02f, 0.02f, 0.02f, 0.03f}) {
        game.m_match.field.enemies.clear();
        game.reachExit();
        game.getReady();
        EXPECT_FLOAT_EQ(game.m_match.enemyBulletSpeed, speed);
    }
    EXPECT_EQ(game.m_match.mapIndex, 0);
    EXPECT_EQ(game.m_match.levelNumber, 5);
}
