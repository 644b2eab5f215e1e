#include "../support/StagedEngine.h"
#include "zqOldSnakeVisualizer.h"

#include <gtest/gtest.h>

class SnakeEngine : public StagedEngine<zqOldSnakeVisualizer>
{
public:
    using zqOldSnakeVisualizer::m_match;
    using zqOldSnakeVisualizer::m_scoreLabel;
    using zqOldSnakeVisualizer::placePrize;
    using zqOldSnakeVisualizer::step;

    SnakeEngine()
    {
        togglePlay();
        getReady();
        hidePrize();
    }

    zqCell head() const { return m_match.path.front(); }
    size_t length() const { return m_match.path.size() - 1; }
    void hidePrize() { m_match.hasPrize = false; }
    void steps(int count)
    {
        while (count-- > 0)
            step();
    }
    void tap(Qt::Key key)
    {
        pressKey(key, true);
        pressKey(key, false);
    }
    /// Puts a prize before the snake, which eats it.
    void feed(bool isBonus = false)
    {
        m_match.prize = {(head().x + 1) % Side, head().y};
        m_match.hasPrize = true;
        m_match.isBonus = isBonus;
        step();
    }
    /// Coils up, so that the head runs into the body.
    void bite()
    {
        for (int i = 0; i < 5; ++i)
            feed();
        hidePrize();
        step();
        for (Qt::Key key : {Qt::Key_Up, Qt::Key_Left, Qt::Key_Down}) {
            tap(key);
            step();
        }
    }
};

TEST(OldSnake, CrawlsACellEveryFifthOfASecondAndOverTheEdges)
{
    SnakeEngine game;
    EXPECT_EQ(game.head(), (zqCell{24, 19}));
    game.play(1);
    EXPECT_EQ(game.head(), (zqCell{29, 19}));
    game.steps(11);
    EXPECT_EQ(game.head(), (zqCell{0, 19}));
    game.tap(Qt::Key_Down);
    game.steps(20);
    EXPECT_EQ(game.head(), (zqCell{0, 39}));
    game.tap(Qt::Key_Left);
    game.step();
    EXPECT_EQ(game.head(), (zqCell{39, 39}));
    game.play(0.5);
    EXPECT_EQ(game.length(), 2u);
}

TEST(OldSnake, TakesQuickTurnsInTheirOrderAndNeverTurnsBack)
{
    SnakeEngine game;
    game.tap(Qt::Key_Left);
    game.tap(Qt::Key_Up);
    game.tap(Qt::Key_Left);
    game.step();
    EXPECT_EQ(game.head(), (zqCell{24, 20}));
    game.steps(2);
    EXPECT_EQ(game.head(), (zqCell{22, 20}));
}

TEST(OldSnake, FollowsAKeyThatIsHeldSinceTheCountdown)
{
    SnakeEngine game;
    game.togglePlay();
    game.togglePlay();
    game.play(1);
    EXPECT_EQ(game.caption(), "2");
    game.pressKey(Qt::Key_Down, true);
    game.getReady();
    game.steps(2);
    EXPECT_EQ(game.head(), (zqCell{24, 17}));
    game.tap(Qt::Key_Left);
    game.steps(2);
    EXPECT_EQ(game.head(), (zqCell{22, 17})) << "the newer key counts";
}

TEST(OldSnake, GrowsAndScoresWithEachPrize)
{
    SnakeEngine game;
    for (int i = 1; i <= 8; ++i) {
        EXPECT_FALSE(game.m_match.isBonus);
        game.feed();
        EXPECT_EQ(game.m_match.score, i);
    }
    EXPECT_TRUE(game.m_match.isBonus) << "after 8 points";
    game.m_match.prize = {0, 0};
    game.steps(14);
    EXPECT_EQ(game.length(), 10u);
    game.feed(true);
    EXPECT_EQ(game.m_match.score, 8 + 25) << "it shrinks by a point a step";
}

TEST(OldSnake, LetsABonusGoForAPoint)
{
    SnakeEngine game;
    game.steps(15); // to the edge, where no prize can lie: the next one would be eaten at once
    game.m_match.score = 8;
    game.placePrize();
    game.m_match.prize = {0, 0};
    game.steps(39);
    EXPECT_EQ(game.m_match.bonus, 1);
    game.step();
    EXPECT_EQ(game.m_match.score, 9);
    EXPECT_EQ(game.m_match.bonus, 40);
    EXPECT_FALSE(game.m_match.isBonus);
}

TEST(OldSnake, MayFollowItsOwnTail)
{
    SnakeEngine game;
    game.feed();
    game.feed();
    game.hidePrize();
    game.step();
    ASSERT_EQ(game.length(), 4u);
    for (int round = 0; round < 3; ++round)
        for (Qt::Key key : {Qt::Key_Up, Qt::Key_Left, Qt::Key_Down, Qt::Key_Right}) {
            game.tap(key);
            game.step();
        }
    EXPECT_FALSE(game.m_match.hasCrashed);
}

TEST(OldSnake, ShowsTheScoreOfACrashAndStartsAnew)
{
    SnakeEngine game;
    game.bite();
    ASSERT_TRUE(game.m_match.hasCrashed);
    game.play(1.5);
    EXPECT_EQ(game.m_scoreLabel.getText(), "00005");
    game.play(1);
    EXPECT_EQ(game.caption(), "3");
    EXPECT_EQ(game.m_match.score, 0);
    EXPECT_EQ(game.length(), 1u);
    game.getReady();
    game.play(0.3);
    EXPECT_EQ(game.head(), (zqCell{25, 19}));
}

TEST(OldSnake, FindsTheLastFreeCellForAPrize)
{
    SnakeEngine game;
    auto& path = game.m_match.path;
    path.clear();
    for (int y = 0; y < game.Side; ++y)
        for (int x = 0; x < game.Side; ++x)
            path.push_back({y % 2 ? game.Side - 1 - x : x, y});
    const zqCell last = path.back();
    game.placePrize();
    EXPECT_TRUE(game.m_match.hasPrize);
    EXPECT_EQ(game.m_match.prize, last);
    path.push_back({0, 0});
    game.placePrize();
    EXPECT_FALSE(game.m_match.hasPrize);
}
