#include "../support/StagedEngine.h"
#include "zqWormholeVisualizer.h"

#include <gtest/gtest.h>

class WormholeEngine : public StagedEngine<zqWormholeVisualizer>
{
public:
    using zqWormholeVisualizer::m_levels;
    using zqWormholeVisualizer::m_match;
    using zqWormholeVisualizer::Ring;
    using zqWormholeVisualizer::wireAngle;

    WormholeEngine()
    {
        togglePlay();
        getReady();
    }

    void skipToSphere()
    {
        m_match.row = 1000;
        play(1.5);
    }
};

TEST(Wormhole, LevelsAreWholeAndEveryWallCanBeFlownOn)
{
    WormholeEngine game;
    ASSERT_EQ(game.m_levels.size(), 3u);
    for (size_t level = 0; level < 3; ++level) {
        EXPECT_EQ(game.m_levels[level].columns(), 24);
        game.m_match = {};
        game.m_match.level = int(level);
        for (int frame = 0; frame < 800 && game.m_match.sphere.depth <= 0; ++frame) {
            game.m_match.lives = 3;
            game.play(1.0 / 30);
            for (float angle = -3; angle < 7; angle += 0.1f) {
                const float radius = game.m_match.rings.last().radius(angle);
                EXPECT_GT(radius, 0.15f);
                EXPECT_LT(radius, 1.01f);
            }
        }
        EXPECT_GT(game.m_match.sphere.depth, 0) << "the level ends";
    }
}

TEST(Wormhole, FliesToTheSideOfTheKey)
{
    WormholeEngine game;
    const float before = game.m_match.angle;
    game.press(Qt::Key_Left, 0.1);
    EXPECT_LT(game.m_match.angle, before);
}

TEST(Wormhole, AMineHurtsUnlessItIsShot)
{
    for (const bool shoots : {false, true}) {
        WormholeEngine game;
        game.m_match.rings[5].mines = {0};
        if (shoots)
            game.press(Qt::Key_Space);
        game.play(2);
        EXPECT_EQ(game.m_match.lives, shoots ? 3 : 2);
        EXPECT_EQ(game.m_match.score, shoots ? 10 : 0);
    }
}

TEST(Wormhole, NobodyWinsWhoOnlyFires)
{
    WormholeEngine game;
    game.press(Qt::Key_Space, 180);
    EXPECT_EQ(game.caption().find("GAME OVER"), 0u);
    EXPECT_GT(game.m_match.level, 0) << "the first level is for finding out";
}

TEST(Wormhole, TheSphereOpensWhenItsLastWireIsShot)
{
    WormholeEngine game;
    game.skipToSphere();
    for (int shot = 0; shot < 60 && game.m_match.level == 0; ++shot) {
        ASSERT_FALSE(game.m_match.sphere.wires.empty());
        game.m_match.angle = game.wireAngle(game.m_match.sphere, game.m_match.sphere.wires.front());
        game.press(Qt::Key_Space);
        game.play(0.3);
    }
    EXPECT_EQ(game.m_match.level, 1);
    EXPECT_EQ(game.m_match.score, 8 * 20 + 100);
    EXPECT_EQ(game.m_match.lives, 3);
}

TEST(Wormhole, EndsForWhoLetsTheSphereCome)
{
    WormholeEngine game;
    game.skipToSphere();
    game.play(60);
    EXPECT_EQ(game.caption().find("GAME OVER"), 0u);

    game.togglePlay();
    game.getReady();
    EXPECT_EQ(game.m_match.lives, 3);
    EXPECT_LE(game.m_match.sphere.depth, 0);
}
