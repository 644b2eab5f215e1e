#include "../../games/support/StagedEngine.h"
#include "Hail.h"

#include <gtest/gtest.h>

class Hail : public StagedEngine<zqHailVisualizer>
{
public:
    using zqHailVisualizer::m_match;
};

TEST(ArcadeEngine, PlaysTheExampleToItsEnd)
{
    Hail game;
    game.play(1);
    EXPECT_EQ(game.m_match.cannon, 0);
    game.togglePlay();
    game.pressKey(Qt::Key_Space, true);
    game.pressKey(Qt::Key_Left, true);
    game.play(2.9);
    EXPECT_TRUE(game.m_match.shots.empty()) << "the countdown";
    game.play(0.3);
    EXPECT_EQ(game.m_match.shots.size(), 1U);
    EXPECT_LT(game.m_match.cannon, 0);
    game.play(200);
    EXPECT_EQ(game.playingState(), ZqGameState::GameOver);
    EXPECT_GT(game.m_match.score, 0);
}
