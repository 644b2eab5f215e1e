#include "bottle.h"

#include <gtest/gtest.h>

using Rows = std::vector<std::string>;

static void burstAll(zqCapsulesBottle& bottle)
{
    while (bottle.isBursting())
        bottle.burst();
}

TEST(CapsulesBottle, BurstsEveryRunWhole)
{
    const struct
    {
        Rows board;
        int pieces;
        Rows left;
    } cases[] = {
        {{"111 aaa"}, 0, {"111 aaa"}}, {{"11aab"}, 4, {"    b"}}, {{"2", "b", "b", "2", "b"}, 5, {"", "", "", "", ""}},
        {{"a  a", "a  a", "a  a", "1111"}, 10, {"", "", "", ""}}, // the middle of the row, too
    };
    for (const auto& c : cases) {
        zqCapsulesBottle bottle = bottleOf(c.board);
        EXPECT_EQ(bottle.breakRuns(), c.pieces);
        burstAll(bottle);
        EXPECT_EQ(textOf(bottle, int(c.board.size())), c.left);
    }
}

TEST(CapsulesBottle, BurstsAlongTheLine)
{
    zqCapsulesBottle bottle = bottleOf({" 11a1"});
    bottle.breakRuns();
    for (int step = 1; step < 8; ++step)
        EXPECT_TRUE(bottle.burst().empty());
    for (int x = 4; x >= 1; --x)
        EXPECT_EQ(bottle.burst(), std::vector<zqCell>{(zqCell{x, 0})});
    EXPECT_FALSE(bottle.isBursting());
}

TEST(CapsulesBottle, LetsEachHalfFallByItself)
{
    zqCapsulesBottle bottle = bottleOf({
        "b  a",
        "ac b",
        " 1  ",
        "    ",
    });
    bottle.loosen();
    int steps = 1;
    while (bottle.settle())
        ++steps;
    EXPECT_EQ(textOf(bottle, 4), (Rows{"", " c", "b1 a", "a  b"}));
    EXPECT_EQ(steps, 10 + 3 + 7 + 7) << "the highest falls last, and once more tries in vain";
    EXPECT_FALSE(bottle.settle());
}

TEST(CapsulesBottle, HasRoomForVirusesInItsLowerRows)
{
    zqCapsulesBottle bottle;
    for (int i = 0; i < 100; ++i)
        bottle.addVirus();
    EXPECT_EQ(bottle.count(true), 88);
    EXPECT_TRUE(bottle.isFree({0, 11}));
    EXPECT_TRUE(bottle.isFree({3, 17})) << "the neck";
    for (const zqCell wall : {zqCell{-1, 3}, {8, 3}, {0, -1}, {2, 16}, {5, 17}})
        EXPECT_FALSE(bottle.isFree(wall));
}
