#include "zqBodies.h"
#include "zqGrid.h"

#include <QTemporaryFile>

#include <gtest/gtest.h>

TEST(Bodies, SlideAlongWalls)
{
    const std::vector<zqRect> floor{{0, 0, 1, 1}, {1, 0, 1, 1}, {2, 0, 1, 2}}; // two tiles and a step
    const zqRect body{0.2f, 1.5f, 0.3f, 0.4f};
    const struct
    {
        const char* what;
        zqRect body;
        zqVec2 way;
        zqVec2 moved;
    } cases[] = {
        {"free", body, {0.2f, 0.1f}, {0.2f, 0.1f}},
        {"lands", body, {0, -3}, {0, -0.5f}},
        {"slides on the floor", body, {0.7f, -3}, {0.7f, -0.5f}},
        {"stops at the step, and falls on", body, {5, -0.1f}, {1.5f, -0.1f}},
        {"hits the ceiling", {0.2f, -2, 0.3f, 0.4f}, {0, 9}, {0, 1.6f}},
        {"gets out of a wall", {0.5f, 0.5f, 0.2f, 0.2f}, {-1, 0.1f}, {-1, 0.1f}},
    };
    for (const auto& c : cases)
        EXPECT_EQ(slide(c.body, c.way, floor), c.moved) << c.what;
}

TEST(Bodies, DontCatchOnTheSeamOfTwoWalls)
{
    std::vector<zqRect> floor;
    for (int i = 0; i < 100; ++i)
        floor.push_back({float(i) * 0.1f, 0.1f * 3, 0.1f, 0.1f});
    zqRect body{0.003f, 0.7f, 0.07f, 0.07f};
    for (int i = 0; i < 500; ++i) {
        const zqVec2 moved = slide(body, {0.017f, -0.013f}, floor);
        ASSERT_EQ(moved.x, 0.017f) << body.left();
        body = body.moved(moved);
    }
    EXPECT_NEAR(body.bottom(), 0.4f, 1e-5f);
}

TEST(Bodies, FindAndRemoveThings)
{
    struct Thing
    {
        int number;
        bool dead = false;
    };
    std::vector<Thing> things{{1, true}, {2}, {3}};
    Thing* found = findAlive(things, [](const Thing& thing) { return thing.number < 3; });
    ASSERT_TRUE(found);
    EXPECT_EQ(found->number, 2);
    found->dead = true;
    removeDead(things);
    ASSERT_EQ(things.size(), 1u);
    EXPECT_FALSE(findAlive(things, [](const Thing& thing) { return thing.number < 3; }));
}

TEST(Boards, FindTheCellsOfPlaces)
{
    zqTiles tiles{{-0.9f, 0.8f}, {0.2f, -0.1f}, 0.1f};
    for (const zqCell cell : {zqCell{0, 0}, {3, 1}, {-2, -1}, {5, 7}}) {
        const zqVec2 place = tiles.place(cell);
        EXPECT_EQ(tiles.cellAt(place + zqVec2(0.09f, -0.04f)), cell);
        EXPECT_EQ(tiles.cellAt(place - zqVec2(0.09f, -0.04f)), cell);
    }
    EXPECT_FLOAT_EQ(tiles.place({0, 1}).x, -0.8f);
}

TEST(Boards, ReadMaps)
{
    QTemporaryFile file;
    ASSERT_TRUE(file.open());
    file.write("##\r\n\r\n #x\n\n");
    file.close();
    const zqGrid<char> map = readMap(file.fileName());
    EXPECT_EQ(map.columns(), 3);
    EXPECT_EQ(map.rows(), 3);
    EXPECT_EQ(map.at({1, 0}), '#');
    EXPECT_EQ(map.at({2, 2}), 'x');
    for (const zqCell nothing : {zqCell{2, 0}, {0, 1}, {-1, 0}, {3, 2}, {0, 3}})
        EXPECT_EQ(map.at(nothing), 0);
}

/// Each stroke as its corners, "x,y" in cells, with the colour of the way to them.
static std::vector<std::string> outlineOf(const std::vector<std::string>& board, float inset = 0)
{
    const auto color = [&](zqCell cell) {
        const char c = board[size_t(cell.y)][size_t(cell.x)];
        return c == ' ' ? 0u : unsigned(c - '0');
    };
    std::vector<std::string> strokes;
    const zqTiles tiles{{0.5f, 0.5f}, {1, 1}};
    for (const auto& line : cellOutline(int(board[0].size()), int(board.size()), color, tiles, inset).polylines) {
        std::string text;
        for (const auto& point : line)
            text += QString("%1,%2:%3 ").arg(point.x).arg(point.y).arg(point.color).toStdString();
        strokes.push_back(text);
    }
    return strokes;
}

TEST(Boards, OutlineCellsInFewStrokes)
{
    using Strokes = std::vector<std::string>;
    EXPECT_EQ(outlineOf({"  ", "  "}), Strokes());
    EXPECT_EQ(outlineOf({"12"}), (Strokes{"0,0:1 1,0:1 2,0:2 2,1:2 1,1:2 0,1:1 0,0:1 "}))
        << "no line between them, and each side in its cell's colour";
    EXPECT_EQ(outlineOf({"1"}, 0.25f), (Strokes{"0.25,0.25:1 0.75,0.25:1 0.75,0.75:1 0.25,0.75:1 0.25,0.25:1 "}));
    EXPECT_EQ(outlineOf({"1 ", "11"}, 0.25f).at(0),
        "0.25,0.25:1 0.75,0.25:1 0.75,1.25:1 1.75,1.25:1 1.75,1.75:1 1,1.75:1 0.25,1.75:1 0.25,1:1 0.25,0.25:1 ");
    EXPECT_EQ(outlineOf({"111", "1 1", "111"}).size(), 2u) << "the hole, too";
    EXPECT_EQ(outlineOf({"1 ", " 1"}).size(), 2u) << "cells that meet at a corner";
}

TEST(Boards, FindRunsOfOneColour)
{
    const std::vector<std::string> board{
        "1111 2",
        "2   12",
        "2 3332",
        "2333 2",
        "2    1",
    };
    const auto color = [&](zqCell cell) {
        const char c = board[size_t(cell.y)][size_t(cell.x)];
        return c == ' ' ? 0u : unsigned(c - '0');
    };
    std::vector<std::string> runs;
    for (const auto& run : findRuns(6, 5, color, 4)) {
        std::string text;
        for (const zqCell& cell : run)
            text += std::to_string(cell.x) + std::to_string(cell.y) + " ";
        runs.push_back(text);
    }
    EXPECT_EQ(runs, (std::vector<std::string>{"00 10 20 30 ", "01 02 03 04 ", "50 51 52 53 "}));
    EXPECT_EQ(findRuns(6, 5, color, 3).size(), 5u);
    EXPECT_EQ(findRuns(
                  6, 5, [](zqCell) { return 1u; }, 5)
                  .size(),
        11u)
        << "a cell lies in two runs";
}
