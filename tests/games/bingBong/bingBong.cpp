#include "../support/ScriptGame.h"
#include "zqBingBongVisualizer.h"

class BingBong : public ScriptGame<zqBingBongVisualizer>
{
protected:
    void begin()
    {
        engine.togglePlay();
        stage.play(1.2);
    }

    /// Nothing flies in by itself.
    void clearLane() { expect("function game.content.Spawn() end"); }
};

TEST_F(BingBong, MeetsTheStopsOnTheBeat)
{
    expect(R"(
        local SECONDS = 2 * 60 / 124.138 -- the tempo of the track
        local ball, direction, stops = Runner(), 1, 0
        for tick = 1, 3000 do
            ball:Update(1 / 60)
            if ball.direction ~= direction then
                direction = ball.direction
                local delay = (tick / 60 + SECONDS / 2) % SECONDS - SECONDS / 2
                assert(math.abs(delay) < 0.05, tick .. " " .. delay)
                stops = stops + 1
            end
        end
        assert(stops > 45, stops)
    )");
}

TEST_F(BingBong, BrakesWithSpaceAndWithAStick)
{
    begin();
    clearLane();
    for (const bool isStick : {false, true}) {
        isStick ? engine.moveY(0.5) : engine.pressKey(Qt::Key_Space, true);
        stage.play(1);
        expect("assert(game.runner.speed < 223 and game.runner.radius > 31)");
        isStick ? engine.moveY(0.1) : engine.pressKey(Qt::Key_Space, false);
        stage.play(1);
        expect("assert(game.runner.speed == 667 and game.runner.radius == 25)");
    }
    engine.pressKey(Qt::Key_Up, true);
    stage.play(0.1);
    expect("assert(game.runner.speed == 667)");
}

TEST_F(BingBong, TakesTheOrbFromStopToStop)
{
    begin();
    clearLane();
    expect("game.taken = game.score");
    stage.play(5 * 58 / 60.0);
    expect(R"(
        assert(game.score == game.taken + 5, game.score)
        assert(math.abs(game.content.interval - (1.5 - 0.0025 * game.score)) < 1e-6)
    )");
}

TEST_F(BingBong, EndsOnceWhenTwoObstaclesHitAtOnce)
{
    begin();
    expect(R"(
        rounds = 0
        local StartRun = game.StartRun
        function game:StartRun(run) rounds = rounds + 1 StartRun(self, run) end
        clock = game.score
        for i = 1, 2 do
            local box = Box(0, 40, 40)
            box.x, box.y = game.runner.position.x, game.runner.position.y
            game.content:AddChild(box)
        end
    )");
    stage.play(2);
    expect("assert(not game.run.pipe_render:Get() and rounds == 0 and game.score == clock)");
    stage.play(4);
    expect("assert(rounds == 1 and game.run.pipe_update:Get())");
}

TEST_F(BingBong, HoldsUpEverythingButTheBall)
{
    begin();
    clearLane();
    expect(R"(
        box = Box(300, 40, 40)
        game.content:AddChild(box)
        DelaySphere(300):OnTouch(game)
        x, score = box.x, game.score
    )");
    stage.play(4.9);
    expect("assert(box.x == x and game.score > score)");
    stage.play(0.3);
    expect("assert(box.x < x)");
}

TEST_F(BingBong, BlowsUpWhatIsOnItsWay)
{
    begin();
    clearLane();
    expect(R"(
        for _, kind in ipairs { Box(300, 40, 80), Disc(300, 30, 3, 5), DelaySphere(300) } do
            kind.x = 400
            game.content:AddChild(kind)
        end
        BombSphere(300):OnTouch(game)
        game.content:GetChildren():ForEach(function() error("something is left") end)
    )");
    stage.play(2);
    expect("assert(game.run.OnUpdate)");
}

TEST_F(BingBong, SendsSpheresMoreAndMoreOften)
{
    expect(R"(
        local spawner, spheres = ContentSpawner(), {}
        for i = 1, 200 do
            local entities = spawner:Make(math.random(140, 680))
            local lowest = #entities == 1 and 680 or 730 -- a pair needs more room
            for _, entity in ipairs(entities) do
                local size = entity.height or entity.radius
                assert(entity.y >= 140 and entity.y + size <= lowest, "out of the lane")
                if entity.DrawSign then table.insert(spheres, i) end
            end
            spawner.count = i
        end
        for i, expected in ipairs { 20, 30, 38, 46 } do assert(spheres[i] == expected, spheres[i]) end
    )");
}

/// Somebody who looks ahead, and brakes as little as it takes to pass everything.
TEST_F(BingBong, CanBePlayedForLong)
{
    expect("math.randomseed(1)");
    begin();
    expect(R"(
        local HORIZON, STEP = 140, 2 -- ticks

        local function Survives(start, finish)
            local me, ball = game.runner, Runner()
            ball.position, ball.direction = Vector(me.position.x, me.position.y), me.direction
            ball.speed, ball.radius = me.speed, me.radius
            for tick = 0, HORIZON do
                InputEvents.SpaceKeyPress = tick >= start and tick < finish
                ball:OnUpdate(1 / 60)
                if tick % STEP == 0 then
                    local shadow = { position = ball.position + Vector(5 * tick, 0), radius = ball.radius + 12 }
                    local is_hit = false
                    game.content:GetChildren():ForEach(function(entity)
                        is_hit = is_hit or not entity.DrawSign and entity:Touches(shadow)
                    end)
                    if is_hit then return false end
                end
            end
            return true
        end

        local function FindStart()
            for finish = 0, 120, 20 do
                for start = 0, finish, 20 do
                    if Survives(start, finish) then return start < finish and start end
                end
            end
        end

        local Update = Runner.OnUpdate
        function game.runner:OnUpdate(delta)
            local start = FindStart()
            InputEvents.SpaceKeyPress = start == 0
            Update(self, delta)
        end
    )");
    stage.play(40);
    expect("assert(game.score > 25, game.score)");
}

TEST_F(BingBong, HasItsSounds)
{
    expectSounds();
}
