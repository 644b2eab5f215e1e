#include "../support/StagedEngine.h"
#include "zqRingCastleVisualizer.h"

#include <gtest/gtest.h>

class RingCastleEngine : public StagedEngine<zqRingCastleVisualizer>
{
public:
    using zqRingCastleVisualizer::m_match;

    RingCastleEngine()
    {
        togglePlay();
        getReady();
        m_match.raiders.clear();
    }

    /// Somebody comes before the cannon, which fires.
    void shootRaider()
    {
        m_match.raiders = {{m_match.cannon.angle(), 0.7f, 0xFF0000}};
        press(Qt::Key_Space, 0.1);
        play(1);
        m_match.raiders.clear();
    }

    /// Somebody comes this near on a way of its own.
    void attack(float angle, float distance)
    {
        m_match.raiders = {{angle, distance, 0xFF0000}};
        play(0.3);
        m_match.raiders.clear();
    }
};

TEST(RingCastle, ThrowsOnlyAClosedWall)
{
    RingCastleEngine game;
    game.press(Qt::Key_Up);
    game.play(0.1);
    ASSERT_EQ(game.m_match.walls.size(), 1u);
    EXPECT_TRUE(game.m_match.fires.empty());

    game.shootRaider();
    EXPECT_EQ(game.m_match.score, 10);
    EXPECT_TRUE(game.m_match.walls[0].isClosed());

    game.m_match.raiders = {{0, 0.6f, 0xFF0000}, {2, 0.8f, 0xFF0000}};
    game.press(Qt::Key_Up);
    game.play(0.5);
    EXPECT_TRUE(game.m_match.walls.empty());
    EXPECT_EQ(game.m_match.score, 10 + 10 + 20);
}

TEST(RingCastle, GrowsUpToThreeWalls)
{
    RingCastleEngine game;
    for (int i = 0; i < 19; ++i)
        game.shootRaider();
    ASSERT_EQ(game.m_match.walls.size(), 3u);
    for (const auto& wall : game.m_match.walls)
        EXPECT_TRUE(wall.isClosed());
    game.shootRaider();
    EXPECT_EQ(game.m_match.walls.size(), 3u);
    EXPECT_EQ(game.m_match.score, 200);
}

TEST(RingCastle, HoldsRaidersWithStonesAndFallsWithoutThem)
{
    RingCastleEngine game;
    auto& wall = game.m_match.walls[0];
    game.attack(wall.angleOf(4.5f), wall.radius + 0.1f);
    EXPECT_FALSE(wall.stones[4].stands());
    EXPECT_EQ(game.m_match.lives, 3);

    for (int lives = 2; lives >= 0; --lives) {
        game.attack(wall.angleOf(4.5f), 0.2f);
        EXPECT_EQ(game.m_match.lives, lives);
    }
    EXPECT_EQ(game.caption(), "GAME OVER 0");
}

TEST(RingCastle, FallsEvenWithASharpshooter)
{
    RingCastleEngine game;
    game.pressKey(Qt::Key_Space, true);
    for (int frame = 0; game.m_match.lives > 0 && frame < 30 * 1200; ++frame) {
        const auto& raiders = game.m_match.raiders;
        const auto nearest = std::min_element(
            raiders.begin(), raiders.end(), [](const auto& a, const auto& b) { return a.distance < b.distance; });
        const float way = nearest == raiders.end()
            ? 0
            : std::remainder(nearest->angle - game.m_match.cannon.angle(), zqMaths::TwoPi);
        game.pressKey(Qt::Key_Left, way > 0.08f);
        game.pressKey(Qt::Key_Right, way < -0.08f);
        game.play(1.0 / 30);
    }
    EXPECT_EQ(game.m_match.lives, 0);
}
