#include "../support/StagedEngine.h"
#include "bottle.h"
#include "zqCapsulesVisualizer.h"

#include <gtest/gtest.h>

class CapsulesEngine : public StagedEngine<zqCapsulesVisualizer>
{
public:
    using zqCapsulesVisualizer::m_match;

    CapsulesEngine()
    {
        togglePlay();
        getReady();
    }

    void tap(Qt::Key key)
    {
        press(key);
        play(0.1);
    }

    /// Puts a capsule of two colours into a bottle of its own.
    void steer(const std::vector<std::string>& board, zqCell cell, int turns, int first = 1, int second = 2)
    {
        m_match.bottle = bottleOf(board);
        m_match.capsule = {cell, turns};
        m_match.colors[0] = first;
        m_match.colors[1] = second;
        m_match.untilFall = 1000;
    }

    std::string capsule() const
    {
        const auto& [cell, turns] = m_match.capsule;
        return std::to_string(cell.x) + "," + std::to_string(cell.y) + " " + std::to_string(turns % 4);
    }
};

TEST(Capsules, MoveOncePerPressAndNotIntoThings)
{
    const struct
    {
        const char* what;
        zqCell cell;
        int turns;
        Qt::Key key;
        const char* moved;
    } cases[] = {
        {"left", {3, 5}, 0, Qt::Key_Left, "2,5 0"},
        {"down", {3, 5}, 0, Qt::Key_Down, "3,4 0"},
        {"turn", {3, 5}, 3, Qt::Key_B, "3,5 0"},
        {"wall", {6, 5}, 0, Qt::Key_Right, "6,5 0"},
        {"no room to turn", {7, 5}, 3, Qt::Key_Up, "7,5 3"},
        {"neck", {3, 17}, 0, Qt::Key_Left, "3,17 0"},
        {"virus", {1, 1}, 0, Qt::Key_Left, "1,1 0"},
    };
    CapsulesEngine game;
    for (const auto& c : cases) {
        game.steer({"3", "3"}, c.cell, c.turns);
        game.press(c.key, 0.5);
        EXPECT_EQ(game.capsule(), c.moved) << c.what;
    }
    game.steer({}, {3, 5}, 0);
    game.moveY(1);
    game.play(0.2);
    EXPECT_EQ(game.capsule(), "3,5 0") << "a stick pushed up";
}

TEST(Capsules, StepAsideBeforeTheyFall)
{
    CapsulesEngine game;
    game.steer({"3 ", "3 "}, {1, 2}, 3);
    game.m_match.untilFall = 1;
    game.tap(Qt::Key_Left);
    EXPECT_EQ(textOf(game.m_match.bottle, 4), (std::vector<std::string>{"b", "a", "3", "3"})) << "it lies on the pile";
}

TEST(Capsules, ClearTheLevel)
{
    CapsulesEngine game;
    game.steer({"111", "222"}, {3, 1}, 1);
    game.tap(Qt::Key_Down);
    EXPECT_EQ(game.m_match.score, 900) << "two rows of four";
    EXPECT_EQ(game.m_match.bottle.count(true), 6);
    game.play(1);
    EXPECT_EQ(game.m_match.bottle.count(true), 0);
    EXPECT_EQ(game.caption(), "LEVEL CLEAR");
    game.play(2);
    EXPECT_EQ(game.caption(), "SCORE 900");
    game.getReady();
    EXPECT_EQ(game.m_match.bottle.count(true), 6);
    EXPECT_EQ(game.m_match.level, 1);
}

TEST(Capsules, ScoreEachLinkOfAChain)
{
    CapsulesEngine game;
    game.steer({"   b ", "111  ", "222 3"}, {3, 1}, 0, 1, 3);
    game.tap(Qt::Key_Down);
    EXPECT_EQ(game.m_match.score, 300);
    game.play(3);
    EXPECT_EQ(game.m_match.score, 600) << "what lay above fell into the next row";
    EXPECT_EQ(textOf(game.m_match.bottle, 3), (std::vector<std::string>{"", "    c", "    3"}));
    EXPECT_TRUE(game.m_match.hasCapsule);
}

TEST(Capsules, CountWhatTheLastOneCompletes)
{
    CapsulesEngine game;
    game.steer({}, {3, 16}, 1);
    for (const int y : {12, 13, 14})
        game.m_match.bottle.put({3, y}, {2, true});
    game.tap(Qt::Key_Down);
    EXPECT_EQ(game.playingState(), ZqGameState::GameOver);
    EXPECT_EQ(game.caption(), "GAME OVER 300");
}

TEST(Capsules, BurstOnBehindTheTitle)
{
    CapsulesEngine game;
    game.steer({"111"}, {3, 0}, 3, 1, 2);
    game.tap(Qt::Key_Down);
    EXPECT_EQ(game.m_match.bottle.count(true), 3);
    game.reset();
    game.play(1);
    EXPECT_EQ(game.m_match.bottle.count(true), 0);
    EXPECT_EQ(game.m_match.bottle.count(false), 1) << "the second half hangs there";
}

TEST(Capsules, EndInTheNeckAndStartAnew)
{
    CapsulesEngine game;
    game.steer({}, {3, 16}, 0);
    game.m_match.bottle.put({3, 15}, {3, true});
    game.tap(Qt::Key_Down);
    EXPECT_EQ(game.playingState(), ZqGameState::GameOver);
    EXPECT_EQ(game.caption(), "GAME OVER");
    game.togglePlay();
    game.play(1);
    EXPECT_EQ(game.caption(), "LVL 0");
    game.togglePlay();
    game.play(0.1);
    EXPECT_EQ(game.caption(), "PAUSE");
    EXPECT_FALSE(game.m_match.hasBottle);
    game.togglePlay();
    game.getReady();
    EXPECT_TRUE(game.m_match.hasCapsule);
    game.togglePlay();
    game.togglePlay();
    game.play(0.5);
    EXPECT_EQ(game.caption(), "Kill 4 viruses. 3");
    const std::string capsule = game.capsule();
    game.getReady();
    EXPECT_EQ(game.capsule(), capsule);

    game.reset();
    EXPECT_EQ(game.m_match.bottle.count(true), 4) << "it stays behind the title";
    EXPECT_FALSE(game.m_match.hasCapsule);
}
