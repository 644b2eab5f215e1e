#include "../support/StagedEngine.h"
#include "zqTubeShooterVisualizer.h"

#include <gtest/gtest.h>

class TubeShooterEngine : public StagedEngine<zqTubeShooterVisualizer>
{
public:
    using zqTubeShooterVisualizer::m_match;

    TubeShooterEngine()
    {
        togglePlay();
        getReady();
    }

    /// Until a gate lies so near, or has cost a ship.
    void approachGate(float depth)
    {
        for (int frame = 0; frame < 600 && m_match.rings.depth(m_match.nextGate()) > depth; ++frame)
            play(1.0 / 60, 60);
    }
};

TEST(TubeShooter, AShotOpensTheGateOnlyForAMoment)
{
    TubeShooterEngine game;
    game.approachGate(2);
    game.press(Qt::Key_Space);
    game.play(1);
    EXPECT_EQ(game.m_match.gates, 1);
    EXPECT_EQ(game.m_match.lives, 3);

    game.approachGate(5);
    game.press(Qt::Key_Space);
    game.press(Qt::Key_Down, 2.2);
    game.play(2);
    EXPECT_EQ(game.m_match.gates, 1) << "closed again";
    EXPECT_EQ(game.m_match.lives, 2);
}

TEST(TubeShooter, FliesToTheSideOfTheKey)
{
    TubeShooterEngine game;
    const float before = game.m_match.angle;
    game.press(Qt::Key_Left, 0.1);
    EXPECT_LT(game.m_match.angle, before);
}

TEST(TubeShooter, RedBladesHold)
{
    TubeShooterEngine game;
    game.approachGate(3);
    for (auto& blade : game.m_match.rings[game.m_match.nextGate()].blades)
        blade.isHard = true;
    game.press(Qt::Key_Space, 2.2);
    EXPECT_EQ(game.m_match.gates, 0);
    EXPECT_EQ(game.m_match.lives, 2);
}

TEST(TubeShooter, EndsWithTheThirdWreckAndStartsAnew)
{
    TubeShooterEngine game;
    game.play(15);
    EXPECT_EQ(game.caption().find("GAME OVER"), 0u);

    game.togglePlay();
    game.getReady();
    EXPECT_EQ(game.m_match.lives, 3);
}

/// Whoever flies round the red blades and keeps firing lives on, however fast the tube has become.
TEST(TubeShooter, ThereIsAlwaysAWay)
{
    for (const int gates : {0, 20, 100}) {
        TubeShooterEngine game;
        game.m_match.gates = gates;
        game.pressKey(Qt::Key_Space, true);
        for (int frame = 0; frame < 60 * 60 && game.m_match.lives == 3; ++frame) {
            auto& match = game.m_match;
            const int next = match.nextGate();
            const auto isRed = [&](float way) {
                return next < match.rings.count() && match.rings[next].bladeAt(match.angle + way).isHard;
            };
            float way = 0;
            while (way < 3 && isRed(way) && isRed(-way))
                way += 0.1f;
            game.moveX(!isRed(0) ? 0 : isRed(way) ? -1 : 1);
            game.play(1.0 / 60, 60);
        }
        EXPECT_EQ(game.m_match.lives, 3) << "at " << game.m_match.gates;
        EXPECT_GT(game.m_match.gates, gates + 20);
    }
}
