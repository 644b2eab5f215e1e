#include "../support/StagedEngine.h"
#include "zqSpiralFighterVisualizer.h"

#include <gtest/gtest.h>

class SpiralFighterEngine : public StagedEngine<zqSpiralFighterVisualizer>
{
public:
    using zqSpiralFighterVisualizer::m_match;

    SpiralFighterEngine()
    {
        togglePlay();
        getReady();
    }
};

TEST(SpiralFighter, ShotsKeepTheTurnOfTheCannonUntilEitherEnterKeyTurnsThem)
{
    for (const Qt::Key enter : {Qt::Key_Return, Qt::Key_Enter}) {
        SpiralFighterEngine game;
        game.pressKey(Qt::Key_Left, true);
        game.play(0.5);
        game.press(Qt::Key_Space, 0.1);
        const float turn = game.m_match.petals[0].front().turn;
        EXPECT_GT(turn, 0.02f);
        game.press(enter);
        game.play(0.1);
        EXPECT_FLOAT_EQ(game.m_match.petals[0].front().turn, -turn);
    }
}

TEST(SpiralFighter, ALostPetalTakesTheOtherBugsAlong)
{
    SpiralFighterEngine game;
    game.m_match.bugs = {{0, 0.5f}, {1, 0.1f}, {2, 0.11f}, {3, 0.9f}};
    game.play(0.1);
    EXPECT_EQ(game.m_match.petals.size(), 2u);
    EXPECT_TRUE(game.m_match.bugs.empty());
}

TEST(SpiralFighter, GrowsPetalsByHitsAndEndsWithoutThem)
{
    SpiralFighterEngine game;
    for (int i = 0; i < 30 && game.m_match.hits < 10; ++i) {
        game.m_match.bugs = {{game.m_match.cannon.angle(), 0.6f}};
        game.press(Qt::Key_Space, 0.1);
        game.play(1);
    }
    EXPECT_EQ(game.m_match.petals.size(), 4u);

    for (size_t left = 4; left-- > 0;) {
        game.play(1.5);
        game.m_match.bugs = {{0, 0.1f}};
        game.play(0.1);
        EXPECT_EQ(game.m_match.petals.size(), left);
    }
    EXPECT_EQ(game.caption(), "GAME OVER " + std::to_string(10 * game.m_match.hits));
}
