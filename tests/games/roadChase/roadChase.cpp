#include "../support/StagedEngine.h"
#include "zqRandomGenerator.h"
#include "zqRoadChaseVisualizer.h"

#include <gtest/gtest.h>

class RoadChaseEngine : public StagedEngine<zqRoadChaseVisualizer>
{
public:
    explicit RoadChaseEngine(int mode = Survival)
    {
        setLevelIndex(mode);
        togglePlay();
        getReady();
    }

    using zqRoadChaseVisualizer::m_match;
    using zqRoadChaseVisualizer::m_mode;
    using zqRoadChaseVisualizer::step;
    using zqRoadChaseVisualizer::Thing;
    static constexpr int TimeAttack = zqRoadChaseVisualizer::TimeAttack;
    static constexpr int Survival = zqRoadChaseVisualizer::Survival;

    auto& drive() { return m_match.drive; }

    /// Puts a thing onto the racer, so far to its right.
    void meet(Thing::Kind kind, float right = 0)
    {
        const float along = zqRoadChaseRoad::alongAt(drive().racer.y);
        const float left = drive().road.place(0, along).x;
        const float width = drive().road.place(1, along).x - left;
        drive().things = {{kind, (drive().racer.x + right - left) / width, along}};
        step();
    }

    /// Somebody who always gets through.
    void drawCharmedFrame()
    {
        drive().racer.x = drive().road.place(0.5f, zqRoadChaseRoad::alongAt(drive().racer.y)).x;
        drive().powerUp = Shield;
        play(0.03);
    }
    float frameSeconds() const { return m_renderer->getLastFrameDeltaSeconds(); }
    bool isOver() const { return playingState() == ZqGameState::GameOver; }
};

TEST(RoadChase, GlidesToItsNewWidth)
{
    RoadChaseEngine game;
    for (int i = 0; i < 60 * 20; ++i) {
        const float before = game.drive().road.width();
        game.drive().things.clear();
        game.step();
        ASSERT_LT(std::fabs(game.drive().road.width() - before), 0.014f) << i;
    }
    EXPECT_GT(game.m_match.difficulty, 3);
}

TEST(RoadChase, PassesAWidthOnItsWayToThatOfTheBend)
{
    zqRoadChaseRoad road(1.2f);
    road.passWidth(1.3f);
    road.glide(1);
    EXPECT_EQ(road.width(), 1.3f);
    road.glide(1);
    EXPECT_EQ(road.width(), 1.3f) << "it had arrived";
    road.bend(zqRoadChaseDifficulty(0));
    road.passWidth(1.5f);
    road.glide(1);
    EXPECT_EQ(road.width(), 1.5f);
    road.glide(1);
    EXPECT_LE(road.width(), 1.4f);
}

TEST(RoadChase, TakesARingWhereverItsEdgesMeet)
{
    for (const float right : {-0.11f, 0.0f, 0.11f}) {
        RoadChaseEngine game;
        game.meet(RoadChaseEngine::Thing::Ring, right);
        EXPECT_TRUE(game.drive().things.empty()) << right;
        game.meet(RoadChaseEngine::Thing::Car);
        EXPECT_FALSE(game.isOver()) << "shielded";
        game.meet(RoadChaseEngine::Thing::Barrier);
        EXPECT_TRUE(game.isOver());
        EXPECT_EQ(game.caption(), "Distance 0");
    }
}

TEST(RoadChase, DrivesOnBehindACrash)
{
    RoadChaseEngine game(RoadChaseEngine::TimeAttack);
    game.m_match.distance = 7;
    game.drive().road = zqRoadChaseRoad(1.3f);
    game.meet(RoadChaseEngine::Thing::Car);
    EXPECT_FALSE(game.isOver());
    EXPECT_GT(game.drive().crash, 0);
    game.press(Qt::Key_A);
    game.play(0.7);
    EXPECT_EQ(game.drive().crash, 0);
    EXPECT_EQ(game.drive().gear, 6);
    EXPECT_EQ(game.drive().road.width(), 1.3f);
    EXPECT_GE(game.m_match.distance, 7);
}

TEST(RoadChase, BreaksThroughBarriersWhileItIsBoosted)
{
    RoadChaseEngine game(RoadChaseEngine::TimeAttack);
    game.meet(RoadChaseEngine::Thing::Ring);
    game.meet(RoadChaseEngine::Thing::Barrier);
    EXPECT_EQ(game.drive().crash, 0);
    game.meet(RoadChaseEngine::Thing::Barrier);
    EXPECT_GT(game.drive().crash, 0) << "only once";
}

TEST(RoadChase, ShowsTheTimeInTwoDigits)
{
    RoadChaseEngine game(RoadChaseEngine::TimeAttack);
    game.m_match.steps = 12 * 60 + 2;
    game.m_match.distance = 20;
    game.drive().things.clear();
    game.step();
    ASSERT_TRUE(game.m_match.hasFinish);
    for (auto& prop : game.m_match.props)
        prop.along = 0;
    game.step();
    EXPECT_TRUE(game.isOver());
    EXPECT_EQ(game.caption(), "Time 12:06");
}

TEST(RoadChase, IgnoresModesThatItDoesNotHave)
{
    RoadChaseEngine game(RoadChaseEngine::TimeAttack);
    game.setLevelIndex(2);
    game.setLevelIndex(-1);
    EXPECT_EQ(game.m_mode, RoadChaseEngine::TimeAttack);
    EXPECT_TRUE(game.isInPlay());
}

TEST(RoadChase, ShowsAFullRoadWithoutAFlicker)
{
    zqRandomGenerator::instance()->seed(1);
    for (const int mode : {RoadChaseEngine::Survival, RoadChaseEngine::TimeAttack}) {
        RoadChaseEngine game(mode);
        size_t most = 0;
        float longest = 0;
        for (int i = 0; i < 90 * 30 && !game.isOver(); ++i) {
            game.drawCharmedFrame();
            most = std::max(most, game.drive().things.size());
            longest = std::max(longest, game.frameSeconds());
        }
        EXPECT_GT(most, 8u) << mode;
        EXPECT_LT(longest, 0.05f) << mode;
    }
}
