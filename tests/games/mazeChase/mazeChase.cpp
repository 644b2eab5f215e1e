#include "../support/StagedEngine.h"
#include "zqMazeChaseVisualizer.h"

#include <gtest/gtest.h>

template <const zqMazeChaseRules& Rules> class MazeChaseRules : public zqMazeChaseVisualizer
{
public:
    MazeChaseRules()
        : zqMazeChaseVisualizer(Rules)
    {
    }
};

template <const zqMazeChaseRules& Rules> class MazeChase : public StagedEngine<MazeChaseRules<Rules>>
{
public:
    using zqMazeChaseVisualizer::enterMaze;
    using zqMazeChaseVisualizer::m_match;

    MazeChase()
    {
        this->togglePlay();
        this->getReady();
    }

    /// Lets the runner go this way from a cell.
    void walk(zqCell cell, zqCell way)
    {
        m_match.runner = {{cell * zqMaze::CellUnits, way}};
        m_match.wish = way;
    }

    /// The runner comes to it at once.
    void leaveOneDot()
    {
        for (int y = 0; y < 16; ++y)
            for (int x = 0; x < 21; ++x)
                if (zqCell{x, y} != zqCell{1, 1})
                    m_match.maze.eat({x, y});
        walk({2, 1}, {-1, 0});
    }

    /// A ghost that is outside, hunting.
    zqMazeGhost& addHunter(zqCell cell, zqCell way)
    {
        m_match.ghosts.clear();
        zqMazeGhost& ghost = m_match.ghosts.emplace_back(m_match.maze.door() + zqCell{0, 1});
        ghost.way = {0, -1};
        while (ghost.state() == zqMazeGhost::Caged) {
            ghost.place = (m_match.maze.door() + zqCell{0, 1}) * zqMaze::CellUnits;
            ghost.way = {0, -1};
            ghost.move(m_match.maze, m_match.runner);
        }
        ghost.place = cell * zqMaze::CellUnits;
        ghost.way = way;
        return ghost;
    }
};

using NewGame = MazeChase<NewMazeChase>;
using OldGame = MazeChase<OldMazeChase>;

static constexpr zqCell Right{1, 0}, Up{0, -1}, Left{-1, 0}, Down{0, 1};

TEST(MazeChase, StandsUntilAKeyIsPressed)
{
    NewGame game;
    game.m_match.level = 3;
    game.enterMaze();
    game.play(1);
    EXPECT_EQ(game.m_match.runner.cell(), (zqCell{10, 1}));
    game.press(Qt::Key_Left);
    game.play(1);
    EXPECT_LT(game.m_match.runner.cell().x, 10) << "a tap is enough to keep going";
}

TEST(MazeChase, TurnsAtTheNextOpening)
{
    OldGame game;
    game.m_match.ghosts.clear();
    game.walk({1, 1}, Right);
    game.play(0.1);
    game.press(Qt::Key_Down);
    game.play(2.5);
    EXPECT_EQ(game.m_match.runner.cell().x, 5);
    EXPECT_GT(game.m_match.runner.cell().y, 1);
}

TEST(MazeChase, EveryDotCanBeReachedAndNoWayLeadsIntoTheCage)
{
    OldGame old;
    EXPECT_EQ(old.m_match.maze.dotsLeft(), 148);
    NewGame game;
    for (game.m_match.level = 1; game.m_match.level <= 3; ++game.m_match.level) {
        game.enterMaze();
        zqMaze maze = game.m_match.maze;
        std::vector<zqCell> cells{game.m_match.runner.cell()};
        zqGrid<bool> isSeen(maze.columns(), maze.rows());
        while (!cells.empty()) {
            const zqCell cell = cells.back();
            cells.pop_back();
            if (isSeen.at(cell) || !maze.isOpen(cell))
                continue;
            isSeen.set(cell, true);
            maze.eat(cell);
            for (const zqCell way : zqMaze::Ways)
                cells.push_back(cell + way);
        }
        EXPECT_EQ(maze.dotsLeft(), 0) << game.m_match.level;
        EXPECT_FALSE(isSeen.at(maze.door() + Down));
    }
}

TEST(MazeChase, GhostsAreEatenForDoublePoints)
{
    OldGame game;
    game.m_match.level = 3;
    game.m_match.score = 9500;
    const zqMazeGhost hunter = game.addHunter({1, 3}, Up);
    game.m_match.ghosts = {hunter, hunter};
    game.walk({1, 2}, Down);
    game.play(1);
    EXPECT_EQ(game.m_match.ghosts[0].state(), zqMazeGhost::Returning);
    EXPECT_GE(game.m_match.score, 9500 + 2 * (200 + 400));
    EXPECT_EQ(game.m_match.lives, 4) << "at 10,000";
}

TEST(MazeChase, AnEatenGhostFindsHomeFromAnyPlace)
{
    OldGame game;
    for (int units = 0; units < zqMaze::CellUnits; ++units) {
        zqMazeGhost& ghost = game.addHunter({14, 14}, Right);
        ghost.place.x += units;
        ghost.sendHome();
        for (int step = 0; step < 30000 && ghost.state() == zqMazeGhost::Returning; ++step) {
            ghost.move(game.m_match.maze, game.m_match.runner);
            ASSERT_NE(game.m_match.maze.at(ghost.cell()), zqMaze::Wall);
        }
        EXPECT_EQ(ghost.state(), zqMazeGhost::Caged);
    }
}

TEST(MazeChase, AGhostInTheDoorwayComesOutInAnyCase)
{
    OldGame game;
    for (const int units : {16 * 6 + 5, 16 * 6, 16 * 5 + 5}) {
        zqMazeGhost& ghost = game.addHunter({10, 6}, Up);
        ghost.place.y = units;
        ghost.frighten(game.m_match.maze, 250);
        for (int step = 0; step < 60; ++step)
            ghost.move(game.m_match.maze, game.m_match.runner);
        EXPECT_LE(ghost.cell().y, 5) << units;
    }
}

TEST(MazeChase, TheLastDotCanEarnALife)
{
    OldGame game;
    game.m_match.score = 9990;
    game.m_match.ghosts.clear();
    game.leaveOneDot();
    game.play(0.5);
    EXPECT_EQ(game.m_match.level, 2);
    EXPECT_EQ(game.m_match.lives, 4);
    EXPECT_EQ(game.m_match.maze.dotsLeft(), 148);
    EXPECT_TRUE(game.isInPlay());
    EXPECT_EQ(game.m_match.score, 10000);
}

TEST(MazeChase, AClearedMazeIsFollowedByTheNextAlsoAfterAPause)
{
    NewGame game;
    game.leaveOneDot();
    game.play(1);
    EXPECT_EQ(game.caption(), "LEVEL CLEAR");
    game.togglePlay();
    game.play(0.5);
    game.togglePlay();
    game.play(0.1);
    EXPECT_EQ(game.caption(), "3") << "at once";
    game.getReady();
    EXPECT_EQ(game.m_match.level, 2);
    EXPECT_EQ(game.m_match.maze.at({10, 4}), zqMaze::PowerDot) << "which only the second maze has there";
    EXPECT_GT(game.m_match.maze.dotsLeft(), 100);
}

TEST(MazeChase, APowerDotProtectsForTwelveSeconds)
{
    NewGame game;
    game.addHunter({10, 13}, Up);
    game.walk({10, 14}, Right);
    game.play(0.1);
    game.m_match.ghosts[0].place = game.m_match.runner.place;
    game.play(0.1);
    EXPECT_EQ(game.m_match.lives, 3);
    game.m_match.ghosts.clear();
    game.play(12);
    EXPECT_EQ(game.m_match.shieldSteps, 0);
    game.addHunter(game.m_match.runner.cell(), Left).place = game.m_match.runner.place;
    game.play(0.1);
    EXPECT_EQ(game.m_match.lives, 2);
    EXPECT_FALSE(game.isInPlay());
    game.togglePlay();
    game.play(0.5);
    game.togglePlay();
    game.getReady();
    EXPECT_EQ(game.m_match.runner.cell(), (zqCell{10, 1})) << "a pause doesn't skip what follows";
    EXPECT_EQ(game.m_match.ghosts.size(), 4u);
}

TEST(MazeChase, TheNewGameWaitsAtItsEndAndTheOldOneBeginsAnew)
{
    NewGame game;
    game.m_match.lives = 1;
    game.addHunter({10, 1}, Left);
    game.play(4);
    EXPECT_EQ(game.playingState(), ZqGameState::GameOver);
    EXPECT_EQ(game.caption(), "GAME OVER");

    OldGame old;
    old.m_match.lives = 1;
    old.m_match.score = 340;
    old.addHunter({10, 10}, Left);
    old.play(1);
    EXPECT_EQ(old.caption(), "GAME OVER");
    old.play(3);
    EXPECT_EQ(old.m_match.score, 0);
    EXPECT_EQ(old.m_match.lives, 3);
    old.getReady();
    EXPECT_EQ(old.state(), ZqGameState::Playing);
}
