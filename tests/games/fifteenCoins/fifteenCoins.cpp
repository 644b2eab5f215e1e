#include "../../figures/support/Stage.h"
#include "zqFifteenCoinsVisualizer.h"

#include <gtest/gtest.h>

class FifteenCoins : public testing::Test
{
protected:
    struct Engine : zqFifteenCoinsVisualizer
    {
        using zqFifteenCoinsVisualizer::m_soundEffects;
        using zqFifteenCoinsVisualizer::run;
    };

    FifteenCoins()
    {
        // Ghosts do no harm, unless a test brings them back.
        expect(R"(
            runs, Hit = 0, World.Hit
            local Start = World.StartRun
            function World:StartRun(run) Start(self, run) runs, world = runs + 1, self end
            function World:Hit() end
            function Play(thing, seconds)
                for _ = 1, math.floor(60 * seconds + 0.5) do thing:Update(1 / 60) end
            end
            function Count(things)
                local count = 0
                things:GetChildren():ForEach(function() count = count + 1 end)
                return count
            end
        )");
        engine.togglePlay();
    }

    void expect(const std::string& script) { EXPECT_TRUE(engine.run(script, "test")) << script; }

    Stage stage;
    Engine& engine = stage.show<Engine>();
};

TEST_F(FifteenCoins, BeginsAfterItsTextAndAnewAfterAHit)
{
    stage.play(1.2);
    expect("assert(runs == 1)");
    engine.togglePlay();
    stage.play(1);
    EXPECT_TRUE(engine.m_soundEffects.isLooping(1)) << "the music goes on in a pause";
    engine.togglePlay();
    stage.play(3.1);
    expect("World.Hit, world.score = Hit, 7 world:Hit(world.player.position)");
    stage.play(5.5);
    expect("assert(runs == 2 and world.score == 0 and not world.is_silent)");
}

TEST_F(FifteenCoins, IsChasedByItsOwnPast)
{
    stage.play(1.2);
    expect(R"(
        local run = world.run
        local flown = {}
        InputEvents.RightKeyPress = true
        while Count(world.ghosts) < 2 do
            Play(run, 1 / 60)
            table.insert(flown, world.player.position)
        end
        assert(#flown >= 350, "the second one comes after 6 s")
        Play(run, 1)
        local first = world.ghosts:GetChild("Obj1")
        local x, y = first.path[first.age][1].x, first.path[first.age][1].y
        assert(first.dart:Contains(Vector(x, y)) and first.age >= 4 * 60 - 2, first.age)
        Play(run, 60)
        assert(Count(world.ghosts) <= 7 and #first.path == 1201, "ghosts live for 20 s")
    )");
}

TEST_F(FifteenCoins, FreezesGhostsForThreeSeconds)
{
    stage.play(1.2);
    expect(R"(
        local run, ghosts = world.run, world.ghosts
        Play(run, 3.5)
        world.player.heading = Vector(1, 0) -- out of the ghost's way
        local ghost = ghosts:GetChild("Obj1")
        local age = ghost.age
        local crystal = Crystal()
        world.crystals:AddChild(crystal)
        world:Freeze(crystal)
        Play(run, 2.9)
        assert(ghosts.is_frozen and ghost.age == age and Count(ghosts) == 1)
        Play(run, 0.3)
        assert(not ghosts.is_frozen and ghost.age > age)
    )");
}

TEST_F(FifteenCoins, DestroysFrozenGhostsOnly)
{
    stage.play(1.2);
    expect(R"(
        local hits = 0
        function World:Hit() hits = hits + 1 end
        Play(world.run, 3.1)
        world.player.dart:Place(Vector(400, 395), Vector(0, -1))
        world.ghosts:GetChild("Obj1").dart:Place(Vector(400, 380), Vector(0, -1))
        world:Touch()
        assert(hits == 1 and Count(world.ghosts) == 1)
        world.ghosts:Freeze(true)
        world:Touch()
        assert(hits == 1 and Count(world.ghosts) == 0)
    )");
}

TEST_F(FifteenCoins, ComesBackOnItsLineOfFlight)
{
    expect(R"(
        local diagonal = math.sqrt(0.5)
        for _, case in ipairs {
            { from = { 300, -1 }, heading = { 0, -1 }, to = { 300, 800 } },
            { from = { 801, 300 }, heading = { 1, 0 }, to = { 0, 300 } },
            { from = { 600, -1 }, heading = { diagonal, -diagonal }, to = { 0, 600 } },
            { from = { 10, -1 }, heading = { diagonal, -diagonal }, to = { 10, 800 } }, -- a corner holds nobody
            { from = { 801, -1 }, heading = { diagonal, -diagonal }, to = { 0, 800 } }
        } do
            local player = Player()
            player.position, player.heading = Vector(table.unpack(case.from)), Vector(table.unpack(case.heading))
            player:ComeBack()
            local place = player.position
            assert((place - Vector(table.unpack(case.to))):GetLength() < 3, tostring(place))
        end
    )");
}

TEST_F(FifteenCoins, HasTwoCoinsAndOneCrystalAtMost)
{
    expect(R"(
        local coins, crystals = Coins(), Crystals()
        for second = 0.5, 60 do
            Play(coins, second < 1 and 0.5 or 1)
            Play(crystals, second < 1 and 0.5 or 1)
            assert(Count(coins) <= 2 and Count(crystals) == (second < 11.5 and 0 or 1), second)
        end
        crystals:Take(crystals.crystal)
        Play(crystals, 3.9)
        assert(Count(crystals) == 0)
        Play(crystals, 0.2)
        assert(Count(crystals) == 1)
    )");
}
