#include "zqDirections.h"
#include "zqPhysicsEngine.h"

#include <gtest/gtest.h>

using namespace zqTavrin;

static constexpr float Step = 1.0f / 30;
static constexpr zqPhysicsEngine::Box Car{{0.16f, 0.1f}};

class Bodies : public testing::Test
{
protected:
    Bodies()
    {
        // A room of 4 by 4; clockwise, so that it holds what is inside.
        engine.addWall({{-2, -2}, {-2, 2}, {2, 2}, {2, -2}});
    }
    void push(const zqVec2& force, int steps)
    {
        for (int i = 0; i < steps; ++i) {
            engine.body(0).applyForce(force);
            engine.update(Step);
            lost += engine.body(0).speedLostToWall();
        }
    }

    zqPhysicsEngine engine;
    float lost = 0;
};

TEST_F(Bodies, AWallStopsWhoeverRunsIntoItHeadOn)
{
    engine.addBody(Car, {0, 0}, 0);
    push({400, 0}, 60); // 25 units a second, were there no wall: nearly one in each step
    EXPECT_GT(lost, 5);
    EXPECT_NEAR(engine.body(0).position().x, 1.92f, 0.02f);
    EXPECT_NEAR(engine.body(0).position().y, 0, 0.02f);
    EXPECT_NEAR(engine.body(0).angularVelocity(), 0, 0.1f);
}

TEST_F(Bodies, WhoeverMeetsAWallAtASlantTurnsAlongIt)
{
    engine.addBody(Car, {-1.5f, 1.7f}, 0.5f);
    push(engine.body(0).heading() * 40, 30);
    EXPECT_GT(lost, 0.1f);
    EXPECT_LT(engine.body(0).angle(), 0.45f);
    EXPECT_GT(engine.body(0).velocity().x, 0.3f);
}

TEST_F(Bodies, APushBehindTheMiddleTurnsTheNoseTheOtherWay)
{
    engine.addBody(Car, {0, 0}, 0);
    engine.body(0).applyForce({0, -1}, -0.5f);
    engine.update(Step);
    EXPECT_GT(engine.body(0).angularVelocity(), 0);
}

TEST_F(Bodies, TakeTheirTimeToStartAndToTurn)
{
    constexpr zqPhysicsEngine::Box HeavyCar{Car.size, 10, 20};
    engine.addBody(HeavyCar, {0, 0}, 0);
    engine.addBody(HeavyCar, {0, 1}, 0);
    for (int i = 0; i < 30; ++i) {
        engine.body(0).applyForce({40, 0});
        engine.body(1).applyForce(leftOf(engine.body(1).heading()) * -10, -0.5f);
        engine.update(Step);
    }
    EXPECT_NEAR(engine.body(0).position().x, 1.21f, 0.01f);
    EXPECT_NEAR(engine.body(1).angle(), 1.72f, 0.01f);
}

TEST_F(Bodies, FollowsATargetBehindItsBack)
{
    engine.addBody(Car, {0, 0}, 0);
    for (int i = 0; i < 150; ++i) {
        engine.body(0).follow({-1.5f, 0.2f});
        engine.update(Step);
    }
    EXPECT_LT(engine.body(0).position().distance({-1.5f, 0.2f}), 0.5f);
}
