#include "../../figures/support/Stage.h"
#include "zqLuaBricksVisualizer.h"

#include <gtest/gtest.h>

class LuaBricks : public testing::Test
{
protected:
    struct Engine : zqLuaBricksVisualizer
    {
        using zqLuaBricksVisualizer::run;
    };

    /// A field without a World around it, and what it told the game.
    LuaBricks()
    {
        expect(R"(
            completed, lost = 0, 0
            game = {
                CompleteLevel = function(self) completed = completed + 1 self.field = nil end,
                LoseLife = function() lost = lost + 1 end
            }
            function Play(level)
                game.field = Field(level, game)
                return game.field
            end
            function Wait(field, seconds)
                for _ = 1, seconds * 60 do
                    if game.field then field:Update(1 / 60) end
                end
            end
            function OneCell(kind) return { rotation = false, scheme = { {}, {}, { 0, 0, kind } } } end
        )");
    }

    void expect(const std::string& script) { EXPECT_TRUE(engine.run(script, "test")) << script; }

    Stage stage;
    Engine& engine = stage.show<Engine>();
};

TEST_F(LuaBricks, HasLevelsThatLeaveTheBallItsWay)
{
    expect(R"(
        assert(#World.levels == 20)
        for number, level in ipairs(World.levels) do
            local crystal = Crystal(level)
            assert(#crystal.triangles >= 8 and level.rotation == (number > 7), number)
            for _ = 1, level.rotation and 13 or 1 do
                for _, triangle in ipairs(crystal.triangles) do
                    for _, corner in ipairs(triangle.corners) do
                        local place = crystal:Place(corner)
                        assert(place.x > 100 and place.x < 1900 and place.y > 50 and place.y < 1400, number)
                    end
                end
                crystal:Update(1)
            end
        end
    )");
}

TEST_F(LuaBricks, ThrowsTheBallBackFromEverySide)
{
    expect(R"(
        for degrees = 0, 345, 15 do
            local crystal = Crystal(OneCell(1))
            crystal.defence = 1000
            local way = Vector(1, 0):Rotate(math.rad(degrees))
            local ball = Ball(crystal.position - way * 400)
            ball.direction = way * 1
            local hits = 0
            for _ = 1, 60 do
                ball:Update(1 / 60)
                if crystal:Hit(ball) then hits = hits + 1 end
            end
            local from = ball.position - crystal.position
            assert(hits > 0 and hits < 5 and from:GetLength() > 200, degrees .. " " .. hits)
            assert(from.x * way.x + from.y * way.y < from:GetLength() * 0.9, "flew through at " .. degrees)
        end
    )");
}

TEST_F(LuaBricks, HitsABallOnceThatTheBatCatchesWithItsSide)
{
    expect(R"(
        local bat, ball = Bat(), Ball(Vector(1150, 1990))
        InputEvents.RightKeyPress = true
        local hits = 0
        for _ = 1, 40 do
            bat:Update(1 / 60)
            ball:Update(1 / 60)
            if bat:Hit(ball) then hits = hits + 1 end
        end
        InputEvents.RightKeyPress = false
        assert(hits == 1 and ball.position.y < bat.y, hits .. " " .. ball.position.y)
    )");
}

TEST_F(LuaBricks, BreaksOnlyWhatIsFreeAndUndefended)
{
    expect(R"(
        local crystal = Crystal { rotation = false, scheme = { { 1, 1, 1 }, { 1, 1, 1 }, { 1, 1, 1 } } }
        local inner
        for _, triangle in ipairs(crystal.triangles) do
            if not triangle.is_free then inner = triangle end
        end
        assert(not crystal:Break(inner) and #crystal.triangles == 18)
        crystal.defence = 2
        for hit = 1, 3 do
            local free
            for _, triangle in ipairs(crystal.triangles) do free = free or triangle.is_free and triangle end
            assert(crystal:Break(free) == (hit == 3))
        end
        assert(#crystal.triangles == 17 and crystal.defence == 0)
    )");
}

TEST_F(LuaBricks, StretchesTheBatFromItsUsualWidthForAWhile)
{
    expect(R"(
        local field = Play(OneCell(1))
        field:StretchBat(1 / 1.33)
        Wait(field, 1)
        field:StretchBat(1.33)
        assert(math.abs(field.bat.width - 399) < 1e-6 and field.bat.height == 150)
        field.balls[1].is_frozen = true
        field.balls[1].components = Children()
        Wait(field, 39.5)
        assert(field.bat.width > 300)
        Wait(field, 1)
        assert(field.bat.width == 300)
    )");
}

TEST_F(LuaBricks, EndsALevelOnceAndTakesNoLifeForIt)
{
    expect(R"(
        local field = Play(OneCell(1))
        for _, triangle in ipairs { table.unpack(field.crystal.triangles) } do
            assert(field.crystal:Break(triangle))
            field:Release(triangle, Vector(900, 600))
        end
        field.balls[1].position = Vector(1000, 2200)
        Wait(field, 3)
        assert(completed == 1 and lost == 0, completed .. " " .. lost)

        field = Play(OneCell(1))
        field:AddBall(Vector(1000, 2200))
        Wait(field, 0.1)
        assert(lost == 0)
        field.balls[1].position = Vector(1000, 2200)
        Wait(field, 0.1)
        assert(lost == 1)
    )");
}

TEST_F(LuaBricks, GoesOnFromLevelToLevelWithTheLivesThatAreLeft)
{
    expect(R"(
        local world = World()
        local function Play(seconds)
            for _ = 1, seconds * 60 do world:Update(1 / 60) end
        end
        Play(5)
        assert(world.field and world.level == 1 and world.lives == 5)
        world:LoseLife()
        world.level = 20
        world:CompleteLevel()
        Play(4)
        assert(world.field and world.level == 1 and world.lives == 4)
        for _ = 1, 4 do world:LoseLife() end
        assert(not world.field)
        Play(6)
        assert(world.field and world.lives == 5)
    )");
}
