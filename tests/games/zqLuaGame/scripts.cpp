#include "TestEngine.h"

/// The scripts that all games share, on the test's engine.
class SharedScripts : public LuaGame
{
protected:
    SharedScripts()
    {
        engine.run(R"(
            for _, name in ipairs { "Class", "State", "Object", "Vector", "Helpers", "Colors", "Color", "Colorise",
                "Timer", "Tick", "Tween", "TweenTemplates", "External/json", "External/easing" } do
                include("Data/" .. name .. ".lua")
            end
            function near(a, b) return math.abs(a - b) < 1e-6 end
        )",
            "setup");
    }

    void expect(const std::string& script) { EXPECT_TRUE(engine.run(script, "test")) << script; }

    Engine& engine = show();
};

TEST_F(SharedScripts, Compute)
{
    for (const char* fact : {
             "Vector(3, 4):GetLength() == 5",
             "near(Vector(0, -1):GetAngle(), 1.5 * math.pi) and near(Vector(-1, 0):GetAngle(), math.pi)",
             "tostring(Vector(1, 2) * 2 - Vector(1, 1)) == 'x: 1 y: 3'",
             "Vector():Normalize().x == 0 and near(Vector(0, 5):Normalize().y, 1)",
             "near(Vector(1, 0):Rotate(math.pi / 2).y, 1)",
             "Colorise.rgb2hex { 255, 0, 16 } == 0xFF0010 and select(3, Colorise.hex2rgb('0xFF0010')) == 16",
             "#ColorPairs == 45",
             "not pcall(Color, 0, 256, 0) and Color(1, 2, 3):Get()[3] == 3",
             "CheckRectanglesOverlap({ x = 0, y = 0, width = 1, height = 1 }, { x = 1, y = 1, width = 1, height = 1 })",
             "IsPointBelongToTriangle(Vector(5, 0), { Vector(0, 0), Vector(10, 0), Vector(0, 10) })",
             "not IsPointBelongToTriangle(Vector(6, 6), { Vector(0, 0), Vector(10, 0), Vector(0, 10) })",
         })
        expect(std::string("assert(") + fact + ")");
}

TEST_F(SharedScripts, EaseFromStartToEnd)
{
    expect(R"(
        local count = 0
        for name, ease in pairs(easing) do
            count = count + 1
            assert(near(ease(0, 10, 5, 2), 10) and near(ease(2, 10, 5, 2), 15), name)
            if name:find("^inOut") then assert(near(ease(1, 10, 5, 2), 12.5), name) end
        end
        assert(count == 41, count)
        assert(near(easing.inQuad(1, 0, 1, 2), 0.25) and near(easing.outQuad(1, 0, 1, 2), 0.75))
        assert(near(easing.outBounce(1, 0, 1, 2), 0.765625) and easing.inBack(0.5, 0, 1, 2) < 0)
    )");
}

TEST_F(SharedScripts, UpdateTheTreeWhileItChanges)
{
    expect(R"(
        local world, log = Object(), ""
        for _, name in ipairs { "a", "b", "c" } do
            local child = Object()
            child:SetName(name)
            function child:OnUpdate()
                log = log .. name
                if name == "a" then
                    world:RemoveChild(world:GetChild("b"))
                    for i = 1, 20 do world:AddChild(Object()) end
                end
            end
            function child:OnDraw() log = log .. name:upper() end
            world:AddChild(child)
        end
        function world:OnUpdate() log = log .. "w" end
        world:Update(1)
        world.pipe_update:Set(false)
        world:Update(1)
        world:Draw()
        assert(log == "acwAC", log)
        assert(world:GetChild("b") == nil)
    )");
    expect(R"(
        local object, log = Object(), ""
        object:AddAction(1, function()
            log = log .. "first "
            object:AddAction(0.5, function() log = log .. "second" end)
        end)
        for i = 1, 3 do object:Update(0.5) end
        assert(log == "first ", log)
        for i = 1, 9 do object:Update(0.5) end
        assert(log == "first second", log)
    )");
}

TEST_F(SharedScripts, TweenBackAndForth)
{
    expect(R"(
        local value
        local tween = Tween({ 0 }, { 1 }, 1, true, easing.linear, function(x) value = x end)
        for _, wanted in ipairs { 0.25, 0.5, 0.75, 1, 0.75, 0.5, 0.25, 0, 0.25 } do
            tween:Update(0.25)
            assert(near(value, wanted), value)
        end
    )");
}

TEST_F(SharedScripts, TickAtTheSamePaceAtEveryFrameRate)
{
    expect(R"(
        -- Every second frame takes longer, but moves the game as far as the others.
        for _, rate in ipairs { 15, 30, 60 } do
            local tick, ticks = Tick(), 0
            tick:SetOnTick(function(delta) ticks = ticks + 1 assert(near(delta, 1 / 60)) end)
            for _, part in ipairs { 1, 1.2, 0.8 } do tick:Update(part / rate) end
            for frame = 1, 10 * rate do
                ticks = 0
                tick:Update((frame % 2 == 1 and 1.2 or 0.8) / rate)
                assert(ticks == 60 // rate, ticks)
            end
        end
    )");
}

TEST_F(SharedScripts, ReadAndWriteJson)
{
    expect(R"(
        local value = json.decode(' {"a": [1, -2.5e1, true, null, "\\u00e4\\n\\ud83d\\ude00"], "b": {}, "c": []} ')
        assert(value.a[1] == 1 and value.a[2] == -25 and value.a[3] == true and value.a[4] == json.null)
        assert(value.a[5] == "\u{e4}\n\u{1f600}" and next(value.b) == nil)
        local text = '{"a":[1,2.5,"x\\"\\n"],"b":false,"c":null}'
        assert(json.encode(json.decode(text)) == text and json.encode(json.EMPTY_ARRAY) == "[]")
        for _, bad in ipairs { "", "[1,]", '{"a" 1}', "[1 2]", '"open', "nil", '"\\x"' } do
            assert(not pcall(json.decode, bad), bad)
        end
    )");
}

TEST_F(SharedScripts, RepeatAndChangeByThemselves)
{
    expect(R"(
        local object, calls = Object(), 0
        object:Repeat(0.5, function()
            calls = calls + 1
            return calls > 2 and 1 or nil
        end)
        for i = 1, 4 * 4 do object:Update(0.25) end
        assert(calls == 5, calls)

        local ended = 0
        local function Shrink(to) TweenTemplates.ChangeField(object, "size", 8, to, 1, easing.linear, function()
            ended = ended + 1
        end) end
        Shrink(0)
        object:Update(0.5)
        assert(near(object.size, 4), object.size)
        Shrink(4)
        for i = 1, 8 do object:Update(0.25) end
        assert(near(object.size, 4) and ended == 1, "the later one holds, and ends once")

        TweenTemplates.SwingField(object, "size", 20, 17, 0.5, easing.linear)
        for i = 1, 4 do object:Update(0.25) end
        assert(near(object.size, 20), object.size)
    )");
}

TEST_F(SharedScripts, PushBoxesOutOfEachOther)
{
    expect(R"(
        local wall = { x = 0, y = 0, width = 100, height = 20 }
        for _, case in ipairs {
            { 40, -6, 3, 5, 0, -4, 3, -5 }, { 40, 17, 3, -5, 0, 3, 3, 5 }, { 97, 5, -3, 1, 3, 0, 3, 1 },
            { 40, -6, 3, -5, 0, -4, 3, -5 }, -- already on its way out
        } do
            local velocity = Vector(case[3], case[4])
            local shift = PushOut({ x = case[1], y = case[2], width = 10, height = 10 }, wall, velocity)
            assert(shift.x == case[5] and shift.y == case[6], tostring(shift))
            assert(velocity.x == case[7] and velocity.y == case[8], tostring(velocity))
        end
        assert(not PushOut({ x = 101, y = 0, width = 10, height = 10 }, wall))

        assert(DoSegmentsCross(Vector(0, 0), Vector(10, 10), Vector(0, 10), Vector(10, 0)))
        assert(not DoSegmentsCross(Vector(0, 0), Vector(4, 4), Vector(0, 10), Vector(10, 0)))
        assert(not DoSegmentsCross(Vector(0, 0), Vector(9, 0), Vector(1, 0), Vector(5, 0)), "parallel")
    )");
}

TEST_F(SharedScripts, JoinLooseEdges)
{
    expect(R"(
        include("Data/Outline.lua")
        local function Square(x, y, size, color)
            local a, b, c, d = Vector(x, y), Vector(x + size, y), Vector(x + size, y + size), Vector(x, y + size)
            return { a, b, color }, { d, c, color }, { b, c, color + 1 }, { a, Vector(x + 1.4, y + size + 0.5), color }
        end
        local edges = { Square(-50, 3, 7.9, 1) }
        for _, edge in ipairs { Square(20, 20, 50, 5) } do table.insert(edges, edge) end
        table.insert(edges, { Vector(200, 0), Vector(300, 0), 9 })
        local strokes = JoinEdges(edges)
        assert(#strokes == 3)
        assert(#strokes[1] == 5 and strokes[1].colors[3] == 2 and strokes[1].colors[4] == 1)
        assert(#strokes[2] == 5 and #strokes[3] == 2, "nothing joins the last one")

        local many = {}
        for i = 1, 20000 do many[i] = { Vector(i * 10, 0), Vector(i * 10 + 10, 0), 1 } end
        local start = os.clock()
        assert(#JoinEdges(many) == 1 and os.clock() - start < 1)
    )");
}
