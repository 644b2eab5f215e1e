#include "../support/StagedEngine.h"
#include "zqHexagon.h"
#include "zqHexagonVisualizer.h"

#include <QKeyEvent>

#include <gtest/gtest.h>

class HexagonEngine : public StagedEngine<zqHexagonVisualizer>
{
public:
    using zqHexagonVisualizer::m_match;
    using zqHexagonVisualizer::m_scoreLabel;

    explicit HexagonEngine(int levelIndex = 0)
    {
        setLevelIndex(levelIndex);
        togglePlay();
        play(3.1);
    }

    /// Meets so many polygons without walls, or with one before the player.
    void meet(int count, bool hasWall)
    {
        for (const int score = m_match.score; !m_match.isAfterCrash && m_match.score < score + count; play(1.0 / 30))
            for (Polygon& polygon : m_match.polygons) {
                polygon.walls = {};
                polygon.walls[size_t(m_match.sector)] = hasWall;
            }
    }
};

TEST(Hexagon, AddsASideAfterFiftyPolygons)
{
    struct Case
    {
        int levelIndex, passed, sides;
    };
    for (const Case& c : {Case{0, 0, 3}, {0, 47, 3}, {0, 48, 4}, {4, 49, 8}, {5, 0, 8}, {5, 60, 8}}) {
        HexagonEngine game(c.levelIndex);
        game.meet(c.passed, false);
        EXPECT_EQ(game.m_match.score, c.passed);
        EXPECT_EQ(game.m_match.sides(), c.sides) << c.levelIndex << " " << c.passed;
    }
}

TEST(Hexagon, ShowsTheScoreAfterACrashAndBeginsAsThePlayerChose)
{
    HexagonEngine game(1);
    game.meet(50, false);
    EXPECT_EQ(game.m_match.sides(), 5);
    game.meet(1, true);
    EXPECT_EQ(game.m_scoreLabel.getText(), "00050");
    EXPECT_EQ(game.caption(), "3");
    game.play(2.5);
    EXPECT_EQ(game.caption(), "1");
    game.play(0.6);
    EXPECT_FALSE(game.m_match.isAfterCrash);
    EXPECT_EQ(game.m_match.score, 0);
    EXPECT_EQ(game.m_match.sides(), 4);
}

TEST(Hexagon, LeavesAWayOut)
{
    HexagonEngine game;
    std::array<int, 4> seen = {}; // polygons by their number of walls
    for (int frame = 0; frame < 10000; ++frame) {
        game.play(1.0 / 30);
        game.m_match.progress = 1;
        for (auto& polygon : game.m_match.polygons) {
            if (polygon.radius < 1.19f)
                polygon.walls = {};
            else
                ++seen[size_t(std::count(polygon.walls.begin(), polygon.walls.end(), true))];
        }
    }
    EXPECT_GT(seen[0], 0);
    EXPECT_GT(seen[2], seen[0]);
    EXPECT_EQ(seen[3], 0);
}

TEST(Hexagon, StepsFromSectorToSector)
{
    HexagonEngine game(5);
    game.press(Qt::Key_Left);
    game.play(0.1);
    EXPECT_EQ(game.m_match.sector, 7);
    game.play(0.2);
    game.press(Qt::Key_Right, 0.6); // at once, after 8 steps and after 16
    game.play(0.3);
    EXPECT_EQ(game.m_match.sector, 2);
}

TEST(Hexagon, RestsBetweenTwoTurns)
{
    HexagonEngine game(5);
    for (int tap = 0; tap < 4; ++tap)
        game.press(Qt::Key_Right, 0.04);
    game.play(0.5);
    EXPECT_EQ(game.m_match.sector, 2) << "of hasty taps one waits";
    game.pressKey(Qt::Key_Left, true);
    game.press(Qt::Key_Right, 0.5);
    EXPECT_EQ(game.m_match.sector, 2) << "both keys hold the player where he is";
}

TEST(Hexagon, LetsThePlayerTurnInTheCountdown)
{
    HexagonEngine game;
    game.togglePlay();
    game.play(1);
    game.togglePlay();
    const float radius = game.m_match.polygons[0].radius;
    game.press(Qt::Key_Right);
    game.play(2.8);
    EXPECT_EQ(game.m_match.sector, 1);
    EXPECT_EQ(game.m_match.polygons[0].radius, radius);
    game.play(0.4);
    EXPECT_NE(game.m_match.polygons[0].radius, radius);
}

TEST(Hexagon, BeginsAnewWithTheWallsOfTheKey)
{
    zqHexagon game(nullptr);
    const auto press = [&game](int key) {
        QKeyEvent event(QEvent::KeyPress, key, Qt::NoModifier);
        game.handleKeyEvent(&event);
        return game.get_levelIndex();
    };
    EXPECT_EQ(press(Qt::Key_6), 3);
    EXPECT_EQ(press(Qt::Key_F1), 4);
    EXPECT_EQ(press(Qt::Key_8), 5);
    EXPECT_EQ(press(Qt::Key_F1), 0);
    EXPECT_EQ(press(Qt::Key_F2), 5);
}
