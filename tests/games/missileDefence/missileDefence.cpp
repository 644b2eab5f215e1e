#include "../support/StagedEngine.h"
#include "zqMissileDefenceVisualizer.h"

#include <gtest/gtest.h>

using Missile = zqMissileDefenceMissile;
using Asset = zqMissileDefencePlayerAsset;

/// In play, with an empty sky: what falls is what a test lets fall.
class MissileDefenceEngine : public StagedEngine<zqMissileDefenceVisualizer>
{
public:
    using zqMissileDefenceVisualizer::hasBurst;
    using zqMissileDefenceVisualizer::m_match;
    using zqMissileDefenceVisualizer::step;
    using zqMissileDefenceVisualizer::Wave;

    MissileDefenceEngine()
    {
        togglePlay();
        getReady();
        m_match.enemies.clear();
        m_match.restSteps = 1000000;
    }

    void steps(int count)
    {
        for (int i = 0; i < count; ++i)
            step();
    }
    void shoot(const zqVec2& aim)
    {
        m_match.target.place = aim;
        pressKey(Qt::Key_Space, true);
        pressKey(Qt::Key_Space, false);
        step();
    }
    /// One that hangs in the air.
    void addEnemy(const zqVec2& place) { m_match.enemies.push_back({Missile::Enemy, place, place, 1000}); }
    std::vector<int> missilesLeft()
    {
        return {m_match.assets[0].missiles, m_match.assets[2].missiles, m_match.assets[4].missiles};
    }
};

TEST(MissileDefence, AnInterceptorEndsExactlyOnItsAim)
{
    struct
    {
        zqVec2 aim;
        int steps;
    } const cases[]{{{0, 0.5f}, 38}, {{0.3f, -0.5f}, 13}, {{0.5f, -0.91f}, 3}, {{0.5f, -0.92f}, 1}, {{-1, -1}, 1}};
    for (const auto& c : cases) {
        MissileDefenceEngine game;
        game.shoot(c.aim);
        game.steps(c.steps - 2);
        if (c.steps > 1) {
            EXPECT_TRUE(game.m_match.interceptors.at(0).isFlying()) << c.aim.y;
            game.step();
        }
        EXPECT_FALSE(game.m_match.interceptors.at(0).isFlying()) << c.aim.y;
        EXPECT_LT(game.m_match.interceptors.at(0).place().distance(c.aim), 0.0001f) << c.aim.y;
        game.steps(Missile::BlastSteps);
        EXPECT_TRUE(game.m_match.interceptors.empty()) << c.aim.y;
        EXPECT_EQ(game.m_match.assets[2].state, Asset::Idle);
    }
}

TEST(MissileDefence, TheNearestSiloThatCanFireDoes)
{
    using Silos = std::vector<int>;
    MissileDefenceEngine game;
    game.shoot({-0.4f, 0});
    EXPECT_EQ(game.missilesLeft(), (Silos{10, 9, 10}));
    game.shoot({-0.7f, 0});
    EXPECT_EQ(game.missilesLeft(), (Silos{9, 9, 10}));
    game.shoot({-0.7f, 0});
    EXPECT_EQ(game.missilesLeft(), (Silos{9, 9, 9}));
    game.shoot({-0.7f, 0});
    EXPECT_EQ(game.missilesLeft(), (Silos{9, 9, 9}));
    game.steps(100);
    game.shoot({0.4f, 0});
    EXPECT_EQ(game.missilesLeft(), (Silos{9, 8, 9}));
}

TEST(MissileDefence, FiresOnWhileSpaceIsHeld)
{
    MissileDefenceEngine game;
    game.m_match.target.place = {0, 0};
    game.pressKey(Qt::Key_Space, true);
    game.play(0.4);
    EXPECT_EQ(game.m_match.interceptors.size(), 1u);
    game.play(0.3);
    EXPECT_EQ(game.m_match.interceptors.size(), 3u);
    game.play(4);
    EXPECT_LT(game.missilesLeft()[1], 9) << "as soon as a silo is free";
}

TEST(MissileDefence, BlastsSetOffEachOther)
{
    MissileDefenceEngine game;
    for (const float x : {0.0f, 0.28f, 0.56f, 0.95f})
        game.addEnemy({x, 0.5f});
    game.m_match.enemies[0].hit();
    game.steps(150);
    ASSERT_EQ(game.m_match.enemies.size(), 1u) << "the last one is too far away";
    EXPECT_TRUE(game.m_match.enemies[0].isFlying());
    // The first two were caught once and caught another, the third was only caught.
    EXPECT_EQ(game.m_match.score, 1 + 1 + 0);
}

TEST(MissileDefence, AnInterceptorsBlastHitsAnewInEachStep)
{
    MissileDefenceEngine game;
    game.m_match.level = 3;
    game.addEnemy({0, -0.95f});
    game.shoot({0, -0.95f});
    game.steps(20);
    EXPECT_EQ(game.m_match.enemies.at(0).chain, 20);
    game.steps(100);
    EXPECT_EQ(game.m_match.score, (Missile::BlastSteps - 1 - 1) * 3);
}

TEST(MissileDefence, ABurstSoundsOnce)
{
    const auto countSounds = [](MissileDefenceEngine& game) {
        int sounds = 0;
        for (int i = 0; i < 100; ++i) {
            game.step();
            sounds += int(game.hasBurst());
        }
        return sounds;
    };
    MissileDefenceEngine ground;
    ground.m_match.enemies.push_back({Missile::Enemy, {0.2f, 1}, {0.2f, -1}, 50});
    EXPECT_EQ(countSounds(ground), 1) << "on bare ground";

    MissileDefenceEngine city;
    city.m_match.enemies.push_back({Missile::Enemy, {-0.5f, 1}, {-0.5f, -1}, 50});
    EXPECT_EQ(countSounds(city), 1) << "on a city";

    MissileDefenceEngine blast;
    blast.addEnemy({0, 0.5f});
    blast.shoot({0, 0.5f});
    EXPECT_EQ(countSounds(blast), 1) << "caught anew in each step";

    MissileDefenceEngine between;
    for (const float x : {0.0f, -0.1f, 0.1f})
        between.addEnemy({x, 0.5f});
    between.m_match.enemies[1].hit();
    between.m_match.enemies[2].hit();
    EXPECT_EQ(countSounds(between), 1) << "caught by two at once";
}

TEST(MissileDefence, ACityFallsAtTheFourthHitAndASiloAtTheFirst)
{
    MissileDefenceEngine game;
    const auto strike = [&game](float x) {
        game.m_match.enemies.push_back({Missile::Enemy, {x, 1}, {x, -1}, 50});
        game.steps(100);
    };
    for (int hit = 1; hit <= 4; ++hit) {
        EXPECT_EQ(game.m_match.assets[1].state, Asset::Idle) << hit;
        strike(-0.5f);
    }
    EXPECT_EQ(game.m_match.assets[1].state, Asset::Dead);
    strike(0.8f);
    EXPECT_EQ(game.m_match.assets[4].state, Asset::Dead);
    EXPECT_EQ(game.m_match.score, -5) << "each missile that comes through costs a point a level";
}

TEST(MissileDefence, TheFieldShakesUpAndRightWhileSomethingBurns)
{
    MissileDefenceEngine game;
    game.m_match.assets[4].hit();
    float reach = 0;
    for (int step = 1; step < 20; ++step) {
        game.step();
        const auto [x, y] = game.m_match.shift;
        EXPECT_GE(std::min(x, y), 0);
        reach = std::max({reach, x, y});
    }
    EXPECT_NEAR(reach, 0.08f, 0.01f);
    game.step();
    EXPECT_EQ(game.m_match.shift, zqVec2());
}

TEST(MissileDefence, TheLastSiloEndsTheMatchAndANewOneFollows)
{
    MissileDefenceEngine game;
    game.m_match.score = 1234;
    game.m_match.level = 5;
    for (const size_t silo : {0, 2, 4})
        game.m_match.assets[silo].hit();
    game.play(1.5);
    EXPECT_EQ(game.caption(), "GAME OVER");
    EXPECT_EQ(game.m_match.score, 1234);
    game.play(3.5);
    EXPECT_EQ(game.m_match.level, 1);
    EXPECT_EQ(game.m_match.score, 0);
    game.getReady();
    EXPECT_TRUE(game.m_match.assets[0].canFire());
}

TEST(MissileDefence, ABombClearsTheSkyForAThousandPoints)
{
    MissileDefenceEngine game;
    const auto useBomb = [&game] {
        game.pressKey(Qt::Key_B, true);
        game.pressKey(Qt::Key_B, false);
        game.step();
    };
    for (const float x : {-0.9f, 0.0f, 0.9f})
        game.addEnemy({x, 0.5f});
    game.m_match.score = 999;
    useBomb();
    EXPECT_TRUE(game.m_match.enemies[0].isFlying());
    game.m_match.score = 2500;
    useBomb();
    useBomb();
    EXPECT_EQ(game.m_match.score, 1500) << "the second one comes too soon";
    game.steps(40);
    EXPECT_TRUE(game.m_match.enemies.empty());
    EXPECT_EQ(game.m_match.score, 1500);
}

TEST(MissileDefence, AWaveEndsWithItsLastMissileAndPaysForWhatStands)
{
    MissileDefenceEngine game;
    game.m_match.left.missiles = 0;
    game.m_match.restSteps = 0;
    game.m_match.assets[0].missiles = 4;
    game.m_match.assets[3].state = Asset::Dead;
    game.addEnemy({0, 0.5f});
    game.step();
    EXPECT_EQ(game.m_match.level, 1);
    game.m_match.enemies.clear();
    game.step();
    EXPECT_EQ(game.m_match.level, 2);
    EXPECT_EQ(game.m_match.score, 100 + 40 + 100 + 100);
    EXPECT_EQ(game.m_match.assets[0].missiles, 10);
    EXPECT_EQ(game.m_match.left.missiles, 9);
}

TEST(MissileDefence, WavesGrow)
{
    struct
    {
        int level, missiles, atOnce, ufos, flightSteps;
    } const cases[]{{1, 7, 2, 0, 245}, {3, 11, 4, 2, 235}, {4, 13, 6, 4, 230}, {5, 15, 4, 4, 225}, {19, 43, 4, 4, 155},
        {20, 50, 4, 4, 150}, {30, 50, 4, 4, 100}, {40, 50, 4, 4, 100}};
    for (const auto& c : cases) {
        const MissileDefenceEngine::Wave wave(c.level);
        EXPECT_EQ(wave.missiles, c.missiles) << c.level;
        EXPECT_EQ(wave.missilesAtOnce, c.atOnce) << c.level;
        EXPECT_EQ(wave.ufos, c.ufos) << c.level;
        EXPECT_EQ(wave.flightSteps, float(c.flightSteps)) << c.level;
    }
}

TEST(Colormap, PicksByAFraction)
{
    zqColormap jet;
    ASSERT_TRUE(jet.loadFromResourcesFile(":/colormaps/jet.json"));
    EXPECT_EQ(jet.getColorByGradient(1), 0x840000u);
    EXPECT_EQ(jet.getColorByGradient(0.5f), 0x84FF84u);
    for (const float t : {0.0f, 0.1f, -3.0f})
        EXPECT_EQ(jet.getColorByGradient(t), 0x0000BDu) << t;
    EXPECT_EQ(jet.elementAt(16), zqColormap::NoColor);
    EXPECT_EQ(jet.elementAt(-1), zqColormap::NoColor);
}

TEST(Colormap, IsKeptUnderTheNameInItsFile)
{
    zqColormapManager maps;
    EXPECT_TRUE(maps.loadColormap(":/colormaps/autum.json"));
    EXPECT_FALSE(maps.existColormap("autum"));
    EXPECT_EQ(maps.getColormap("jet").size(), 16);
    EXPECT_FALSE(maps.loadColormap(":/colormaps/missing.json"));
}
