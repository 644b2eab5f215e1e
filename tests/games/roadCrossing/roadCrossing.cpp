#include "../support/StagedEngine.h"
#include "zqRoadCrossingVisualizer.h"

#include <gtest/gtest.h>

static constexpr double Step = 1.0 / 30;

class CrossingEngine : public StagedEngine<zqRoadCrossingVisualizer>
{
public:
    using Thing = zqRoadCrossingThing;
    using zqRoadCrossingVisualizer::Frog;
    using zqRoadCrossingVisualizer::Invincibility;
    using zqRoadCrossingVisualizer::m_match;
    using zqRoadCrossingVisualizer::SlowRoad;

    CrossingEngine()
    {
        togglePlay();
        getReady();
        m_match.fly.x = -5;
    }

    /// Puts the frog there, as if it had come on foot.
    void place(float x, int row)
    {
        m_match.frog = {};
        m_match.frog.x = x;
        m_match.frog.row = m_match.frog.highestRow = row;
    }

    /// Leaves only the things of one row, the first one there, the others out of reach.
    Thing& single(int row, float x)
    {
        auto& things = m_match.things;
        things.erase(
            std::remove_if(things.begin(), things.end(), [row](const Thing& thing) { return thing.row != row; }),
            things.end());
        things.resize(1, things.front());
        things.front().x = x;
        return things.front();
    }

    void tap(Qt::Key key)
    {
        press(key);
        play(Step);
    }

    void enterHome(int index)
    {
        place(Thing::placeOf(0) + 0.42f * float(index) + 0.03f, Thing::HomesRow);
        play(Step);
    }
};

TEST(RoadCrossing, LaysOutItsLevels)
{
    CrossingEngine game;
    const struct
    {
        int level, road, river;
    } cases[] = {{1, 13, 25}, {2, 17, 19}, {3, 21, 18}, {4, 23, 18}, {9, 23, 18}};
    const auto levels = readRoadCrossingLevels(":/roadCrossing/lanes.txt");
    for (const auto& c : cases) {
        const auto& things = levels[std::min<size_t>(size_t(c.level), levels.size()) - 1];
        const auto onRoad = std::count_if(things.begin(), things.end(), [](const auto& t) { return t.isOnRoad(); });
        EXPECT_EQ(onRoad, c.road) << "level " << c.level;
        EXPECT_EQ(int(things.size()) - onRoad - 5, c.river) << "level " << c.level;
    }
}

TEST(RoadCrossing, HopsOnceAPressAndStaysInTheField)
{
    using Thing = zqRoadCrossingThing;
    const struct
    {
        Qt::Key key;
        int column, row, toColumn, toRow;
    } cases[] = {
        {Qt::Key_Up, 6, 0, 6, 1},
        {Qt::Key_Left, 6, 0, 5, 0},
        {Qt::Key_Right, 12, 0, 12, 0},
        {Qt::Key_Left, 0, 0, 0, 0},
        {Qt::Key_Down, 6, 0, 6, 0},
        {Qt::Key_Space, 6, 0, 6, 0},
    };
    CrossingEngine game;
    game.single(5, -0.5f);
    for (const auto& c : cases) {
        game.place(Thing::placeOf(c.column), c.row);
        game.press(c.key, 0.3);
        EXPECT_NEAR(game.m_match.frog.x, Thing::placeOf(c.toColumn), 1e-4f);
        EXPECT_EQ(game.m_match.frog.row, c.toRow);
    }
}

TEST(RoadCrossing, ThingsTouchOverTheirWholeLength)
{
    using Frog = CrossingEngine::Frog;
    const struct
    {
        const char* what;
        int row;
        float thing, frog;
        Frog::Stage stage;
    } cases[] = {
        {"rear of a truck", 5, -0.1f, 0.1f, Frog::Dead},
        {"behind the truck", 5, -0.1f, 0.2f, Frog::Alive},
        {"far end of the big log", 9, -0.1f, 0.6f, Frog::Alive},
        {"beside it", 9, -0.1f, 0.75f, Frog::Dead},
        {"a log that comes in again", 9, 0.95f, -0.9f, Frog::Alive},
        {"between two homes", 12, -0.97f, -0.75f, Frog::Dead},
    };
    for (const auto& c : cases) {
        CrossingEngine game;
        game.single(c.row, c.thing);
        game.place(c.frog, c.row);
        game.play(Step);
        EXPECT_EQ(game.m_match.frog.stage, c.stage) << c.what;
    }
}

TEST(RoadCrossing, RidesToTheEdgeAndDrowns)
{
    CrossingEngine game;
    auto& log = game.single(9, 0.4f);
    game.place(0.6f, 9);
    game.play(0.4);
    EXPECT_NEAR(game.m_match.frog.x - log.x, 0.2f, 0.02f) << "it moves with the log";
    game.play(0.5);
    EXPECT_NEAR(game.m_match.frog.x, 0.83f, 1e-4f);
    EXPECT_EQ(game.m_match.frog.stage, CrossingEngine::Frog::Alive);
    game.play(0.3);
    EXPECT_EQ(game.m_match.frog.stage, CrossingEngine::Frog::Dead) << "the log has left it there";
}

TEST(RoadCrossing, BringsFiveFrogsHome)
{
    CrossingEngine game;
    game.enterHome(0);
    EXPECT_EQ(game.m_match.score, 50);
    EXPECT_EQ(game.caption(), "+50!");
    for (int i = 0; i < 3; ++i)
        game.tap(Qt::Key_Right);
    EXPECT_EQ(game.m_match.homesFilled, 1) << "who is at home doesn't hop into the next one";
    game.play(0.7);
    EXPECT_EQ(game.m_match.frog.stage, CrossingEngine::Frog::Alive);

    game.enterHome(0);
    EXPECT_EQ(game.m_match.frog.stage, CrossingEngine::Frog::Dead) << "taken";
    for (int home = 1; home < 5; ++home) {
        game.play(0.7);
        game.enterHome(home);
    }
    EXPECT_EQ(game.m_match.score, 250);
    game.play(1);
    EXPECT_EQ(game.caption(), "Level Clear Score 1250");
    game.play(3);
    EXPECT_EQ(game.caption(), "LVL 2 3");
    game.togglePlay();
    game.play(0.1);
    EXPECT_EQ(game.caption(), "PAUSE Score 1250");
    game.togglePlay();
    game.getReady();
    game.tap(Qt::Key_Left);
    EXPECT_LT(game.m_match.frog.x, -0.2f) << "the frog is there after a pause in the countdown";
    game.togglePlay();
    game.togglePlay();
    EXPECT_EQ(game.caption(), "PAUSE 2");
}

TEST(RoadCrossing, FliesHelpForAWhile)
{
    CrossingEngine game;
    auto& truck = game.single(5, 0);
    const auto eat = [&](auto effect) {
        game.place(-0.07f, 0);
        game.m_match.fly = {effect, -0.07f, 0};
        game.play(Step);
        EXPECT_GT(game.m_match.effectSteps, 0);
    };
    eat(CrossingEngine::Invincibility);
    game.place(truck.x, 5);
    game.play(1);
    EXPECT_EQ(game.m_match.frog.stage, CrossingEngine::Frog::Alive);
    game.place(0, 8);
    game.play(1);
    EXPECT_EQ(game.m_match.frog.stage, CrossingEngine::Frog::Alive) << "it swims, too";
    game.play(5.5);
    EXPECT_EQ(game.m_match.frog.row, 0) << "not for ever";

    game.m_match.effectSteps = 0;
    eat(CrossingEngine::SlowRoad);
    float before = truck.x = 0.5f;
    game.play(10 * Step);
    EXPECT_NEAR(before - truck.x, 0.025f, 1e-3f);
    game.m_match.effectSteps = 0;
    game.m_match.fly.x = -5;
    before = truck.x;
    game.play(10 * Step);
    EXPECT_NEAR(before - truck.x, 0.1f, 1e-3f);
}
