#include "../support/StagedEngine.h"
#include "zqMoonLanderVisualizer.h"

#include <gtest/gtest.h>

class MoonLanderEngine : public StagedEngine<zqMoonLanderVisualizer>
{
public:
    using zqMoonLanderVisualizer::beginLevel;
    using zqMoonLanderVisualizer::m_match;
    using zqMoonLanderVisualizer::step;

    MoonLanderEngine()
    {
        togglePlay();
        getReady();
    }

    /// So many lengths of the pad's pieces from its middle.
    void sinkBesidePad(float pieces, float speed, float tilt)
    {
        const zqVec2 pad = m_match.world.padMiddle();
        m_match.place = pad + zqVec2(pieces * zqMoonLanderWorld::PointDistance, 0.0751f);
        m_match.velocity = {0, -speed};
        m_match.ship.angle += tilt;
        step();
    }
};

TEST(MoonLander, LandsWhereItIsGreenSoftAndUpright)
{
    constexpr float Turn = zqMaths::TwoPi;
    struct
    {
        float pieces, speed, tilt;
        bool isLanding;
    } const cases[]{{0, 0.39f, 0, true}, {-0.9f, 0.2f, 0, true}, {0.9f, 0.2f, 0, true}, {1.1f, 0.2f, 0, false},
        {-1.1f, 0.2f, 0, false}, {0, 0.41f, 0, false}, {0, 0.2f, 0.38f, true}, {0, 0.2f, -0.4f, false},
        {0, 0.2f, Turn, true}};
    for (const auto& c : cases) {
        MoonLanderEngine game;
        game.sinkBesidePad(c.pieces, c.speed, c.tilt);
        EXPECT_EQ(game.caption(), c.isLanding ? "Score: 2000" : "Game over! Score: 0")
            << c.pieces << " " << c.speed << " " << c.tilt;
    }
}

TEST(MoonLander, ALandingLeadsToTheNextLevelButNotInAPause)
{
    MoonLanderEngine game;
    game.sinkBesidePad(0, 0.2f, 0);
    game.play(1);
    game.togglePlay();
    game.play(5);
    EXPECT_EQ(game.m_match.level, 0);
    game.togglePlay();
    game.play(3.1);
    EXPECT_EQ(game.m_match.level, 1);
    EXPECT_EQ(game.caption(), "Get ready!");
    EXPECT_EQ(game.m_match.world.enemies().size(), 3u);
    EXPECT_FLOAT_EQ(game.m_match.score, 2000);
    EXPECT_FLOAT_EQ(game.m_match.fuel, 2);
}

TEST(MoonLander, TurnsToTheSideOfTheKey)
{
    MoonLanderEngine game;
    const float before = game.m_match.ship.angle;
    game.press(Qt::Key_Left, 0.1);
    EXPECT_GT(game.m_match.ship.angle, before) << "counter-clockwise";
}

TEST(MoonLander, TheTopOfTheWorldStopsTheWayUp)
{
    MoonLanderEngine game;
    game.m_match.place.y = zqMoonLanderWorld::Height / 2;
    game.m_match.velocity.y = 1.2f;
    game.play(1);
    EXPECT_LT(game.m_match.place.y, zqMoonLanderWorld::Height / 2 - 0.03f);
}

TEST(MoonLander, ThrustNeedsFuel)
{
    MoonLanderEngine game;
    game.press(Qt::Key_Up, 0.5);
    EXPECT_NEAR(game.m_match.velocity.y, 0.25f, 0.02f);
    game.m_match.fuel = 0;
    game.press(Qt::Key_Up, 0.5);
    EXPECT_NEAR(game.m_match.velocity.y, 0.2f, 0.02f);
}

TEST(MoonLander, WorldsAreClosedAndLeaveRoomToStartAndToLand)
{
    for (int i = 0; i < 60; ++i) {
        const int level = i % 12;
        const zqMoonLanderWorld world(level);
        const float edge = world.width() / 2;
        EXPECT_NEAR(world.floorAt(-edge), world.floorAt(edge - 1e-5f), 2e-4f) << level;
        EXPECT_NEAR(world.floorAt(0.3f), world.floorAt(0.3f + world.width()), 1e-4f);
        EXPECT_LE(std::max({world.floorAt(-0.1f), world.floorAt(0), world.floorAt(0.1f)}), -0.5f);
        const zqVec2 pad = world.padMiddle();
        for (const float side : {-0.12f, 0.12f}) {
            EXPECT_TRUE(world.isPad(pad.x + side));
            EXPECT_FLOAT_EQ(world.floorAt(pad.x + side), pad.y);
        }
        for (const zqVec2& enemy : world.enemies()) {
            EXPECT_GE(std::min(enemy.magnitude(), enemy.distance(pad)), 0.5f);
            EXPECT_GE(enemy.y, world.floorAt(enemy.x) + 0.599f);
        }
    }
}
