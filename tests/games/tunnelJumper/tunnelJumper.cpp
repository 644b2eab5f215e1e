#include "../support/StagedEngine.h"
#include "zqTunnelJumperVisualizer.h"

#include <gtest/gtest.h>

class TunnelJumperEngine : public StagedEngine<zqTunnelJumperVisualizer>
{
public:
    using zqTunnelJumperVisualizer::Falling;
    using zqTunnelJumperVisualizer::Jumping;
    using zqTunnelJumperVisualizer::m_match;
    using zqTunnelJumperVisualizer::Ring;
    using zqTunnelJumperVisualizer::Running;

    TunnelJumperEngine()
    {
        togglePlay();
        getReady();
    }

    /// A hole that doesn't end before the test does.
    void dig(float angle)
    {
        for (int i = 0; i < m_match.rings.count(); ++i)
            m_match.rings[i] = {angle, 1};
        m_match.untilChange = 1000;
    }
};

TEST(TunnelJumper, HolesCatchOnlyWhoTreadsIntoThem)
{
    TunnelJumperEngine game;
    game.dig(zqMaths::Pi);
    game.play(1);
    EXPECT_EQ(game.m_match.stage, game.Running);

    game.dig(0);
    game.press(Qt::Key_Space);
    game.play(1);
    EXPECT_EQ(game.m_match.stage, game.Running) << "in the air and on the wall opposite";
    EXPECT_NEAR(std::abs(game.m_match.angle), zqMaths::Pi, 0.01);

    game.press(Qt::Key_Space);
    game.play(1);
    EXPECT_EQ(game.m_match.stage, game.Falling) << "landed in the hole";
}

TEST(TunnelJumper, RunsToTheSideOfTheKey)
{
    TunnelJumperEngine game;
    const float before = game.m_match.angle;
    game.press(Qt::Key_Left, 0.1);
    EXPECT_LT(game.m_match.angle, before);
}

TEST(TunnelJumper, PressesDuringAJumpDontCount)
{
    TunnelJumperEngine game;
    game.press(Qt::Key_Space);
    game.play(0.3);
    ASSERT_EQ(game.m_match.stage, game.Jumping);
    game.press(Qt::Key_Space);
    game.play(0.5);
    EXPECT_EQ(game.m_match.stage, game.Running);
}

TEST(TunnelJumper, EndsWithTheThirdFallAndStartsAnew)
{
    TunnelJumperEngine game;
    for (int lives = 3; lives > 0; --lives) {
        EXPECT_EQ(game.m_match.lives, lives);
        EXPECT_TRUE(game.isInPlay());
        game.play(0.5);
        game.dig(game.m_match.angle);
        game.play(1.2);
    }
    EXPECT_EQ(game.caption().find("GAME OVER"), 0u);

    game.togglePlay();
    game.getReady();
    EXPECT_EQ(game.m_match.lives, 3);
    game.play(0.5);
    EXPECT_EQ(game.m_match.stage, game.Running);
}

/// Whoever jumps as soon as a hole comes near enough lives on, however fast the tube has become.
TEST(TunnelJumper, ThereIsAlwaysAWay)
{
    for (const int score : {0, 200, 1000}) {
        TunnelJumperEngine game;
        game.m_match.score = score;
        for (int frame = 0; frame < 60 * 60 && game.m_match.lives == 3; ++frame) {
            const auto& match = game.m_match;
            if (match.rings[1].isOpen(match.angle))
                game.press(Qt::Key_Space);
            game.play(1.0 / 60, 60);
        }
        EXPECT_EQ(game.m_match.lives, 3) << "at " << game.m_match.score;
    }
}
