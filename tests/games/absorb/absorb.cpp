#include "../../figures/support/Stage.h"
#include "../support/Warnings.h"
#include "zqAbsorbVisualizer.h"

#include <gtest/gtest.h>

class Absorb : public testing::Test
{
protected:
    struct Engine : zqAbsorbVisualizer
    {
        using zqAbsorbVisualizer::run;
    };

    Absorb()
    {
        expect(R"(
            local Prepare = World.Prepare
            function World:Prepare() Prepare(self) world, field = self, self.field end

            -- A field of the player, 10 large, and one other cell at rest, so far to the right of him.
            function Meet(size, distance, level)
                local ends = {}
                local field = Field(level or 1, function(is_won) table.insert(ends, is_won) end)
                field:RemoveChild(field.ai)
                field:AddChild(field.ai)
                field.ai.pipe_update:Set(false)
                for i = 2, #field.cells do
                    field:RemoveChild(field.cells[i])
                    field.cells[i] = nil
                end
                local other = Entity(field.player.position + Vector(distance, 0), size, field.level)
                other.velocity = Vector(0, 0)
                field:AddChild(other)
                field.cells[2] = other
                return field, field.player, other, ends
            end
            function Near(a, b) assert(math.abs(a - b) < 1e-6, a .. " " .. b) end
        )");
        engine.reset();
        engine.togglePlay();
    }

    void expect(const std::string& script) { EXPECT_TRUE(engine.run(script, "test")) << script; }

    void tap(Qt::Key key)
    {
        engine.pressKey(key, true);
        engine.pressKey(key, false);
    }

    Stage stage;
    Engine& engine = stage.show<Engine>();
};

TEST_F(Absorb, StandsStillUntilTheFirstArrowKey)
{
    expect("place, speed = field.cells[2].position, field.cells[2].velocity");
    tap(Qt::Key_Space);
    stage.play(2);
    expect("assert(field.cells[2].position == place and field.cells[2].velocity == speed and world.hint)");
    engine.pressKey(Qt::Key_Left, true);
    stage.play(0.5);
    expect("assert(field.cells[2].position ~= place and not world.hint)");
    expect("assert(field.player.velocity.x < 0, field.player.velocity.x)");
}

TEST_F(Absorb, LetsTheBiggerOneEat)
{
    expect(R"(
        local field, player, other = Meet(8, 17)
        field:Update(1 / 60)
        Near(player.size, 10.25)
        Near(other.size, 7.5)

        field, player, other = Meet(12, 17, 3)
        field:Update(1 / 60)
        Near(player.size, 9.5)
        Near(other.size, 12.3)

        for _, case in ipairs { { 10, 17 }, { 8, 18.5 } } do
            field, player, other = Meet(table.unpack(case))
            field:Update(1 / 60)
            assert(player.size == 10 and other.size == case[1], "equal ones and distant ones leave each other alone")
        end
    )");
}

TEST_F(Absorb, EndsALevelOnce)
{
    expect(R"(
        for _, case in ipairs { { 9, 100, true }, { 12, 100, false } } do
            local field, player, other, ends = Meet(case[1], case[2])
            for _ = 1, 100 do field:Update(1 / 60) end
            assert(#ends == 1 and ends[1] == case[3])
        end

        -- Somebody else is the giant, but the player is the one who is gone.
        local field, player, other, ends = Meet(11, 5)
        player.size = 0.4
        field:Update(1 / 60)
        field:Update(1 / 60)
        assert(#ends == 1 and not ends[1])
    )");
}

TEST_F(Absorb, GoesOnWithAHarderFieldAfterAWin)
{
    for (const char* size : {"1000", "0.4"}) {
        tap(Qt::Key_Up);
        stage.play(0.1);
        expect(std::string("first = field; field.player.size = ") + size
            + "; field.cells[2].position = field.player.position");
        stage.play(1.8);
        expect("assert(field == first and field.is_over)");
        stage.play(0.5);
        expect("assert(field ~= first and world.level == 2 and field.cells[15].level == 2 and world.hint)");
    }
    engine.reset();
    expect("assert(world.level == 1)");
}

TEST_F(Absorb, FindsAPlaceInAFullField)
{
    expect(R"(
        local field, player, other = Meet(8, 50)
        other.size = 2000
        field:AddCell()
        other.size = 8
        for _ = 1, 100 do
            local cell = field:AddCell()
            assert(not cell:Touches(player) and not cell:Touches(other))
        end
    )");
}

TEST_F(Absorb, HuntsTheSmallAndFleesFromTheBig)
{
    expect(R"(
        local field, player, other = Meet(12, 100)
        field.ai.pipe_update:Set(true)
        for _ = 1, 120 do field:OnUpdate() field.ai:Update(1 / 60) other:Update(1 / 60) end
        assert(other.velocity.x < -1, "hunts")

        field, player, other = Meet(8, 25)
        field.ai.pipe_update:Set(true)
        field.ai:Update(1 / 60)
        Near(other.velocity.x, 50 / 8)
        assert(not next(other.held))
    )");
}

TEST_F(Absorb, KeepsItsCellsWithinTheWalls)
{
    expect(R"(
        local cell = Entity(Vector(5, 776), 8, 1)
        cell.velocity = Vector(-3, -4)
        cell:StayWithin(780)
        assert(cell.position.x == 8 and cell.position.y == 772)
        assert(cell.velocity.x == 3 and cell.velocity.y == -4, "only turns away from a wall")
    )");
}

TEST_F(Absorb, PlaysALevelWithoutAFault)
{
    const Warnings warnings;
    Warnings::take();
    for (const Qt::Key key :
        {Qt::Key_Left, Qt::Key_Up, Qt::Key_PageDown, Qt::Key_Right, Qt::Key_Down, Qt::Key_PageUp}) {
        engine.pressKey(key, true);
        stage.play(6);
        engine.pressKey(key, false);
    }
    EXPECT_EQ(Warnings::take().join("\n").toStdString(), "");
}
