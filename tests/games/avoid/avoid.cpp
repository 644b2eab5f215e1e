#include "../../figures/support/Stage.h"
#include "AvoidPilot.h"

#include <gtest/gtest.h>

class Avoid : public testing::Test
{
protected:
    struct Engine : AvoidPilot
    {
        int targetFPS() const override { return fps; }
        int fps = 30;
    };

    Avoid()
    {
        expect(R"(
            runs, climbed = 0, 0
            local Begin, Climb = Curve.__init, Curve.OnUpdate
            function Curve:__init() Begin(self) runs = runs + 1 curve = self end
            function Curve:OnUpdate() Climb(self) climbed = climbed + 1 end
        )");
    }

    void expect(const std::string& script) { EXPECT_TRUE(engine.run(script, "test")) << script; }

    Stage stage;
    Engine& engine = stage.show<Engine>();
};

TEST_F(Avoid, WaitsForTheStart)
{
    stage.play(3);
    expect("assert(runs == 0)");
    engine.togglePlay();
    stage.play(2.1);
    expect("assert(runs == 1)");
}

TEST_F(Avoid, KeepsItsPaceAtEveryFrameRate)
{
    engine.takeOver();
    for (const int fps : {15, 60}) {
        engine.fps = fps;
        engine.reset();
        engine.togglePlay();
        expect("climbed = 0");
        stage.play(5);
        expect("assert(math.abs(climbed - 180) <= 6, climbed)");
    }
}

TEST_F(Avoid, StartsAnewAfterAHit)
{
    engine.togglePlay();
    stage.play(2.5);
    expect("assert(runs == 1 and climbed > 20)");
    stage.play(1);
    expect("assert(curve:GetHead().x < 200 and climbed < 50, climbed)");
    stage.play(5);
    expect("assert(runs == 2)");
}

TEST_F(Avoid, FreezesInAPause)
{
    engine.takeOver();
    engine.togglePlay();
    stage.play(5);
    engine.pressKey(Qt::Key_Right, true);
    engine.togglePlay();
    expect("assert(InputEvents.RightKeyPress)");
    engine.pressKey(Qt::Key_Right, false);
    expect("assert(not InputEvents.RightKeyPress)");
    stage.play(1); // the beam finds its speed for the picture
    const zqVertexFrame frame = stage.nextFrame();
    stage.play(1);
    const zqVertexFrame later = stage.nextFrame();
    ASSERT_EQ(frame.size(), later.size());
    for (size_t i = 0; i < frame.size(); ++i)
        ASSERT_TRUE(frame[i].x() == later[i].x() && frame[i].y() == later[i].y()) << i;

    engine.togglePlay();
    expect("climbed = 0");
    stage.play(2.9);
    expect("assert(climbed == 0, 'the player finds the keys first')");
    stage.play(0.5);
    expect("assert(climbed > 10)");
}

TEST_F(Avoid, FeelsTheShortestTap)
{
    engine.togglePlay();
    stage.play(2.2);
    engine.pressKey(Qt::Key_Right, true);
    engine.pressKey(Qt::Key_Right, false);
    stage.play(0.1);
    expect("assert(not curve.is_left and not InputEvents.RightKeyPress)");
    expect("assert(TakePress('RightKeyPress') and not TakePress('RightKeyPress'))");
}

TEST_F(Avoid, SteersAndRemembersItsTurns)
{
    expect(R"(
        local line = Curve()
        local function Hold(left, right)
            InputEvents.LeftKeyPress, InputEvents.RightKeyPress = left, right
            line:Update(1 / 60)
        end
        Hold(true, false)
        assert(#line.turns == 1 and line:GetHead().x < 400)
        Hold(false, true)
        assert(#line.turns == 2 and math.abs(line:GetHead().x - 400) < 1e-6)
        Hold(false, false)
        Hold(true, true)
        assert(#line.turns == 3 and line.is_left)
        assert(math.abs(line:GetHead().y - 550) < 1e-6)
    )");
}

TEST_F(Avoid, GrowsFasterWithEveryPoint)
{
    expect(R"(
        local line, score = Curve(), 0
        local spawner = ObstaclesSpawner(line, function() score = score + 1 end)
        line.last_offset = Vector(0, -1400)
        for i = 1, 100 do
            spawner:Spawn()
            spawner:Update(1 / 60)
            assert(score == i, "two that leave together count once")
        end
        assert(math.abs(line.speed - 7) < 1e-6 and math.abs(spawner.interval - 1) < 0.01)
        spawner:Spawn()
        spawner:Update(1 / 60)
        assert(line.speed <= 7 and spawner.interval >= 1)
    )");
}

TEST_F(Avoid, KnowsTheShapesOfItsObstacles)
{
    expect(R"(
        local centre = Vector(400, 400)
        local circle, quad, line, double = Circle(centre), Quad(centre), Line(centre, 100), DoubleLine(centre)
        for _, case in ipairs {
            { circle, 0, circle.radius - 1, true }, { circle, circle.radius, 0, false },
            { quad, 0, quad.corners[1].y - 2, true }, { quad, quad.corners[1].y - 2, quad.corners[1].y - 2, false },
            { line, 5, 50, true }, { line, 6, 0, false }, { double, 0, 0, false } 
        } do
            local obstacle, x, y, isInside = table.unpack(case)
            assert(obstacle:Contains(centre + Vector(x, y)) == isInside, x .. " " .. y)
        end
        double:Move(Vector(0, -10))
        assert(double:Contains(double.left.position) and double.left.position.y == 410)
    )");
}

TEST_F(Avoid, HasItsSounds)
{
    expect(R"(
        for _, path in pairs(Game.sounds) do
            assert(io.open(zqCore.instance():resourceDir():toStdString() .. "/sound/" .. path)):close()
        end
    )");
}
