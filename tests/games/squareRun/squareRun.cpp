#include "../../figures/support/Stage.h"
#include "zqSquareRunVisualizer.h"

#include <gtest/gtest.h>

class SquareRun : public testing::Test
{
protected:
    struct Engine : zqSquareRunVisualizer
    {
        using zqSquareRunVisualizer::run;
    };

    void expect(const std::string& script) { EXPECT_TRUE(engine.run(script, "test")) << script; }

    Stage stage;
    Engine& engine = stage.show<Engine>();
};

TEST_F(SquareRun, CanBeFinishedWithJumpsInTheRhythmOfTheMap)
{
    expect(R"(
        local PULSE = 100 -- a quarter of a second
        local function Copy(player)
            local copy = Player(World.map)
            for key, value in pairs(player) do
                if type(value) ~= "table" then copy[key] = value end
            end
            copy.position = Vector(player.position.x, player.position.y)
            return copy
        end
        local function RunToNextPulse(player, is_jump)
            InputEvents.UpKeyPress = is_jump
            local pulse = (player.position.x + 4) // PULSE
            repeat player:OnUpdate(1 / 60)
            until player.is_dead or player.has_finished or (player.position.x + 4) // PULSE > pulse
            return player
        end
        local farthest, open = 0, { { Player(World.map), false } }
        while #open > 0 do
            local player = RunToNextPulse(table.unpack(table.remove(open)))
            farthest = math.max(farthest, player.position.x)
            if player.has_finished then return end
            if not player.is_dead then
                -- A key that is held in the air would need a new press.
                if player.is_on_ground then table.insert(open, { Copy(player), true }) end
                table.insert(open, { player, false })
            end
        end
        error("nobody gets farther than " .. farthest)
    )");
}

TEST_F(SquareRun, JumpsHigherTheLongerTheKeyIsHeldAndOnlyFromTheGround)
{
    expect(R"(
        local function Rise(seconds)
            local player = Player(World.map)
            local function Update(count, is_held)
                InputEvents.UpKeyPress = is_held
                local top = player.position.y
                for _ = 1, count do
                    player:OnUpdate(1 / 60)
                    top = math.min(top, player.position.y)
                end
                return top
            end
            Update(5, false)
            local ground = player.position.y
            local top = math.min(Update(seconds * 60, true), Update(3, false))
            return ground - math.min(top, Update(40, true))
        end
        local tap, held, longer = Rise(1 / 60), Rise(0.2), Rise(0.3)
        assert(tap > 30 and tap < 50, tap)
        assert(held > 100 and held < 110 and held == longer, held)
    )");
}

TEST_F(SquareRun, BeginsAnewAfterADeathAndWhenItIsResetAfterTheFinish)
{
    expect(
        "runs = 0 local Begin = World.StartRun function World:StartRun() runs = runs + 1 world = self Begin(self) end");
    engine.reset();
    engine.togglePlay();
    stage.play(3);
    expect("assert(runs == 1 and world.player.is_dead)");
    stage.play(2.5);
    expect("assert(runs == 2 and not world.player.is_dead)");

    expect("world.player.position = Vector(World.map.finish.x - 70, World.map.finish.y + 300)");
    stage.play(2);
    expect("assert(world.player.has_finished) finish = world.player.position.x");
    stage.play(3);
    expect("assert(world.player.position.x == finish and runs == 2)");
    engine.reset();
    expect("assert(runs == 3 and not world.player.has_finished)");
}
