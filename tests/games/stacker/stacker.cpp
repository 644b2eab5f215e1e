#include "../support/StagedEngine.h"
#include "zqStackerVisualizer.h"

#include <gtest/gtest.h>

class StackerEngine : public StagedEngine<zqStackerVisualizer>
{
public:
    using zqStackerVisualizer::m_match;
    using zqStackerVisualizer::m_renderer;
    using zqStackerVisualizer::Row;

    StackerEngine()
    {
        togglePlay();
        getReady();
    }

    /// Lays the row down there.
    void place(int left)
    {
        m_match.row.left = left;
        m_match.sinceMove = 0;
        press(Qt::Key_A);
        play(0.02, 60);
    }
};

TEST(Stacker, CutsOffWhatHangsOver)
{
    struct Case
    {
        int left; ///< of a row of four above columns 3 to 6
        int expectedLeft, expectedWidth;
    };
    for (const Case& c : {Case{3, 3, 4}, {4, 4, 3}, {6, 6, 1}, {2, 3, 3}, {0, 3, 1}}) {
        StackerEngine game;
        game.place(3);
        game.place(c.left);
        ASSERT_EQ(game.m_match.tower.size(), 2u) << c.left;
        EXPECT_EQ(game.m_match.tower.back().left, c.expectedLeft) << c.left;
        EXPECT_EQ(game.m_match.tower.back().width, c.expectedWidth) << c.left;
        EXPECT_EQ(game.m_match.row.width, c.expectedWidth) << c.left;
    }
}

TEST(Stacker, EndsWithARowBesideTheTowerOrWithTheTenth)
{
    StackerEngine game;
    game.place(0);
    game.place(4);
    EXPECT_EQ(game.caption(), "Game over!");

    game.togglePlay();
    game.getReady();
    for (int row = 0; row < zqStackerVisualizer::Rows; ++row) {
        EXPECT_TRUE(game.isInPlay());
        game.place(3);
    }
    EXPECT_EQ(game.caption(), "You win!");
}

TEST(Stacker, SlidesFasterOnAHigherTower)
{
    StackerEngine game;
    const auto seconds = [&game] {
        game.m_match.sinceMove = 0;
        double time = 0;
        for (int moves = 0, last = game.m_match.row.left; moves < 20;
             time += double(game.m_renderer->getLastFrameDeltaSeconds())) {
            game.play(1.0 / 60, 60);
            EXPECT_GE(game.m_match.row.left, 0);
            EXPECT_LE(game.m_match.row.right(), zqStackerVisualizer::Columns);
            moves += game.m_match.row.left != std::exchange(last, game.m_match.row.left);
        }
        return time;
    };
    EXPECT_NEAR(seconds(), 20 * 0.15, 0.04);
    for (int row = 0; row < 9; ++row)
        game.place(3);
    EXPECT_NEAR(seconds(), 20 * 0.042, 0.04);
}
