#include "../support/StagedEngine.h"
#include "zqSerpentVisualizer.h"

#include <gtest/gtest.h>

class SerpentEngine : public StagedEngine<zqSerpentVisualizer>
{
public:
    using zqSerpentVisualizer::completeLevel;
    using zqSerpentVisualizer::m_match;
    using zqSerpentVisualizer::step;

    /// An empty field, with the snake on its way to the right.
    SerpentEngine()
    {
        togglePlay();
        getReady();
        m_match.maze = {};
        m_match.target.cell = {50, 50};
        m_match.stepsToStart = 0;
        m_match.snake = zqSnakeObj({20, 20}, {1, 0});
    }

    std::string card() const { return m_match.card.text.toStdString(); }
    void moveCells(int count)
    {
        for (int steps = 60 * count / m_match.snake.speed; steps > 0; --steps)
            step();
    }

    void eatTargets(int count)
    {
        while (m_match.eaten < count) {
            m_match.target.cell = m_match.snake.nextCell();
            step();
        }
    }
};

TEST(Serpent, TakesATurnThatIsPressedWhileATextStands)
{
    for (const std::string text : {"Serpent", "Get Ready"}) {
        SerpentEngine game;
        game.reset();
        game.togglePlay();
        while (game.card() != text)
            game.play(0.1);
        EXPECT_EQ(game.m_match.snake.direction(), (zqCell{1, 0}));
        game.press(Qt::Key_Up);
        game.getReady();
        game.play(0.1);
        EXPECT_EQ(game.m_match.snake.direction(), (zqCell{0, 1})) << text;
    }
}

TEST(Serpent, SetsOutInTheDirectionOfTheOneBefore)
{
    for (const std::string text : {"2 Lives", "Level 1 Complete"}) {
        SerpentEngine game;
        game.m_match.snake = zqSnakeObj({9, 0}, {0, -1});
        game.pressKey(Qt::Key_Left, true); // too late
        text == "2 Lives" ? game.step() : game.completeLevel();
        ASSERT_EQ(game.card(), text);
        game.play(0.1);
        game.press(Qt::Key_Right); // nobody has seen the next one
        game.getReady();
        game.play(0.1);
        EXPECT_EQ(game.m_match.snake.direction(), (zqCell{0, -1})) << text;
    }
}

static bool isHidden(const zqSerpentMaze& maze, const zqVec2& eye, const zqVec2& place)
{
    for (int i = 1; i < 400; ++i) {
        const zqVec2 p = eye + (place - eye) * (float(i) / 400);
        for (const zqRect& room : maze.rooms())
            if (p.x > room.left() && p.x < room.right() && p.y > room.bottom() && p.y < room.top())
                return true;
    }
    return false;
}

TEST(Serpent, WallsShowWhereNothingStandsBeforeThem)
{
    constexpr float Reach = 17;
    for (int level = 1; level < 30; level += 4) {
        const zqSerpentMaze maze(level);
        const zqCell cell = maze.anyClearCell(1);
        const zqVec2 eye(float(cell.x) + 0.5f, float(cell.y) + 0.5f);
        const auto walls = maze.wallsInSight(eye, Reach);
        const auto isShown = [&walls](const zqVec2& p) {
            return std::any_of(walls.begin(), walls.end(), [&p](const auto& wall) {
                return wall.from.distance(p) + p.distance(wall.to) < wall.from.distance(wall.to) + 1e-3f;
            });
        };
        int wrong = 0, count = 0;
        for (const zqRect& room : maze.rooms())
            for (float t = 0.25f; t < room.width(); t += 0.5f)
                for (const float y : {room.bottom(), room.top()}) {
                    const zqVec2 place(room.left() + t, y);
                    const bool isSeen = place.distance(eye) < Reach && !isHidden(maze, eye, place);
                    ++count;
                    wrong += isShown(place) != isSeen;
                }
        EXPECT_LE(wrong, count / 50) << level; // a ray may graze a corner
    }
}

TEST(Serpent, MazesKeepGapsAndLeaveTheSnakeAWayAhead)
{
    for (int level = 1; level < 30; ++level) {
        const zqSerpentMaze maze(level);
        const auto& rooms = maze.rooms();
        EXPECT_EQ(int(rooms.size()), level < 16 ? level + 1 : level);
        for (size_t i = 0; i < rooms.size(); ++i)
            for (size_t j = 0; j < i; ++j)
                EXPECT_TRUE(rooms[i].left() > rooms[j].right() || rooms[j].left() > rooms[i].right()
                    || rooms[i].bottom() > rooms[j].top() || rooms[j].bottom() > rooms[i].top());
        for (int i = 0; i < 20; ++i) {
            const zqCell way = i % 2 ? zqCell{1, 0} : zqCell{0, -1};
            const zqCell start = maze.anyClearCell(3, way, 8);
            for (int steps = 0; steps <= 8; ++steps)
                EXPECT_TRUE(maze.isFree(start + way * steps)) << level;
        }
    }
}

TEST(Serpent, TwoQuickPressesMakeTwoTurnsAndNoneTurnsBack)
{
    SerpentEngine game;
    for (const int key : {Qt::Key_Left, Qt::Key_Up, Qt::Key_Left}) {
        game.pressKey(key, true);
        game.pressKey(key, false);
    }
    game.moveCells(4);
    const zqCell head = game.m_match.snake.head();
    EXPECT_EQ(head.y, 21);
    EXPECT_LT(head.x, 21);
}

TEST(Serpent, SpeedIsWhatItSays)
{
    for (const int speed : {8, 16, 19, 27}) {
        zqSnakeObj snake({0, 0}, {1, 0});
        snake.speed = speed;
        for (int i = 0; i < 60; ++i)
            snake.update(1.0f / 60);
        EXPECT_NEAR(snake.head().x, speed, 1) << speed;
    }
}

TEST(Serpent, ATargetMakesItLongerAndFaster)
{
    SerpentEngine game;
    game.eatTargets(3);
    EXPECT_EQ(game.m_match.snake.speed, 11);
    EXPECT_EQ(game.m_match.snake.body().size(), 3u);
    game.m_match.target.cell = {50, 50};
    game.moveCells(5);
    EXPECT_FALSE(game.m_match.isDead);
    EXPECT_EQ(game.m_match.snake.body().back().x, game.m_match.snake.head().x - 3);
}

TEST(Serpent, PowerUps)
{
    SerpentEngine game;
    const auto take = [&game](zqSerpentPickup::Kind kind) {
        game.m_match.powerUp = {kind, game.m_match.snake.nextCell(), 10};
        game.step();
        EXPECT_LE(game.m_match.powerUp.secondsLeft, 0);
    };
    for (int i = 0; i < 5; ++i)
        game.m_match.snake.increaseLength();
    game.m_match.snake.speed = 9;
    take(zqSerpentPickup::Slow);
    EXPECT_EQ(game.m_match.snake.speed, 4);
    take(zqSerpentPickup::Shrink);
    EXPECT_EQ(game.m_match.snake.body().size(), 3u);
    take(zqSerpentPickup::ExtraLife);
    EXPECT_EQ(game.m_match.lives, 4);
}

TEST(Serpent, ADeathEndsItsStepAndTheLastOneTheGame)
{
    SerpentEngine game;
    for (int lives = 2; lives >= 0; --lives) {
        game.m_match.stepsToStart = 0;
        game.m_match.snake = zqSnakeObj({zqSerpentMaze::Size - 1, 9}, {1, 0});
        game.m_match.powerUp = {zqSerpentPickup::ExtraLife, game.m_match.snake.nextCell(), 10};
        game.step();
        EXPECT_EQ(game.m_match.lives, lives);
        EXPECT_EQ(game.card(), lives == 2 ? "2 Lives" : lives == 1 ? "1 Life" : "Game Over");
        if (lives > 0)
            game.getReady();
    }
    EXPECT_FALSE(game.isInPlay());
}

TEST(Serpent, TwentyTargetsMakeALevelAndTheTwentyNinthLevelWins)
{
    SerpentEngine game;
    game.m_match.powerUp = {zqSerpentPickup::Slow, {1, 1}, 20};
    game.eatTargets(19);
    EXPECT_EQ(game.m_match.level, 1);
    game.eatTargets(20);
    EXPECT_EQ(game.card(), "Level 1 Complete");
    game.getReady();
    EXPECT_EQ(game.m_match.level, 2);
    EXPECT_EQ(game.m_match.maze.rooms().size(), 3u);
    EXPECT_EQ(game.m_match.snake.speed, 8);
    EXPECT_LE(game.m_match.powerUp.secondsLeft, 0);
    game.m_match.level = 29;
    game.completeLevel();
    EXPECT_EQ(game.card(), "You Win!");
}
