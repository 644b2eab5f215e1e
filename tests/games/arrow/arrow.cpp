#include "../../figures/support/Stage.h"
#include "zqArrowVisualizer.h"

#include <gtest/gtest.h>

class Arrow : public testing::Test
{
protected:
    struct Engine : zqArrowVisualizer
    {
        using zqArrowVisualizer::run;
    };

    Arrow()
    {
        expect(R"(
            math.randomseed(1) -- some corridors are too hard for the pilot below
            runs = 0
            local Start = World.StartRun
            function World:StartRun(run) Start(self, run) runs, world = runs + 1, self end
        )");
        engine.togglePlay();
    }

    void expect(const std::string& script) { EXPECT_TRUE(engine.run(script, "test")) << script; }

    void tap(Qt::Key key)
    {
        engine.pressKey(key, true);
        engine.pressKey(key, false);
    }

    /// Somebody who looks where the corridor leads.
    void takeOver()
    {
        expect(R"(
            local Update = Arrow.OnUpdate
            function Arrow:OnUpdate(delta)
                local ahead = self.position.y - 80
                local gates, aim = world.map.gates, self.position.x
                for i = 2, #gates do
                    local low, high = gates[i - 1], gates[i]
                    if low.left.y >= ahead and high.left.y < ahead then
                        local part = (low.left.y - ahead) / (low.left.y - high.left.y)
                        local left = low.left + (high.left - low.left) * part
                        local right = low.right + (high.right - low.right) * part
                        aim = (left.x + right.x) / 2
                    end
                end
                local turn = math.atan(aim - self.position.x, 80) - self.turn
                InputEvents.LeftKeyPress, InputEvents.RightKeyPress = turn < -0.06, turn > 0.06
                Update(self, delta)
            end
        )");
    }

    Stage stage;
    Engine& engine = stage.show<Engine>();
};

TEST_F(Arrow, WaitsForAKeyThatIsPressedNow)
{
    engine.pressKey(Qt::Key_Left, true);
    stage.play(3);
    expect("assert(runs == 1 and world.arrow.position.y == 400)");
    engine.pressKey(Qt::Key_Left, false);
    tap(Qt::Key_Right);
    stage.play(0.2);
    expect("assert(world.arrow.position.y < 400)");
}

TEST_F(Arrow, CountsDownAfterAPauseOnceItFlies)
{
    stage.play(1.5);
    const auto pause = [this] {
        engine.togglePlay();
        stage.play(0.1);
        engine.togglePlay();
        stage.play(0.1);
    };
    pause();
    tap(Qt::Key_Left);
    stage.play(0.1);
    expect("assert(world.arrow.position.y < 400)");
    pause();
    expect("height = world.arrow.position.y");
    stage.play(1);
    expect("assert(world.arrow.position.y == height)");
}

TEST_F(Arrow, StartsAnewAfterEitherWall)
{
    stage.play(1.5);
    for (const auto& [key, runs] : {std::pair(Qt::Key_Left, "2"), {Qt::Key_Right, "3"}}) {
        tap(key);
        engine.pressKey(key, true);
        stage.play(6);
        expect("assert(world.score == 0 and world.arrow.position.y == 400 and runs == " + std::string(runs) + ")");
        engine.pressKey(key, false);
    }
}

TEST_F(Arrow, CanBeFlownForLong)
{
    takeOver();
    stage.play(1.5);
    tap(Qt::Key_Left);
    stage.play(60);
    expect("assert(runs == 1 and world.score > 10, runs .. ' ' .. world.score)");
    expect("assert(#world.map.gates < 12 and #world.arrow.path <= 100 and #world.arrow:GetLinks() == 10)");
}

TEST_F(Arrow, GrowsFasterUpToALimit)
{
    expect(R"(
        local arrow, speeds = Arrow(), {}
        for i = 1, 300 do
            arrow:Grow()
            speeds[i] = arrow.speed
        end
        for diamonds, speed in pairs { [1] = 6, [2] = 7, [14] = 7, [15] = 8, [25] = 9, [150] = 10, [300] = 10 } do
            assert(speeds[diamonds] == speed, diamonds)
        end
    )");
}

TEST_F(Arrow, TurnsLeftWithBothKeysAndNoFurtherThanTheDiagonal)
{
    expect(R"(
        local arrow = Arrow()
        InputEvents.LeftKeyPress, InputEvents.RightKeyPress = true, true
        for _ = 1, 50 do arrow:Update(1 / 60) end
        assert(math.abs(arrow:GetHeading().x + math.sqrt(0.5)) < 1e-6)
    )");
}

TEST_F(Arrow, KeepsItsWallsInThePictureAndApart)
{
    expect(R"(
        local map = Map()
        for height = 400, -100000, -100 do
            map:Follow(height)
            for _, gate in ipairs(map.gates) do
                assert(gate.left.x >= 10 and gate.right.x <= 790 and gate.right.x - gate.left.x >= 200)
            end
            assert(map:GetTop().y < height - 420, "diamonds come from above the picture")
        end
    )");
}
