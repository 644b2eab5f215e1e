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
        local now = 990
        QTime = { currentTime = function() return { msec = function() return now % 1000 end } end }
        local counter = DeltaTimeCounter()
        assert(near(counter:Update(), 1 / 30))
        now = 1010
        assert(select(2, counter:Update()) == 20)
        now = 1610
        assert(select(2, counter:Update()) == 600)

        -- Every second frame comes late, but moves the game as far as the others.
        for _, rate in ipairs { 15, 30, 60 } do
            local tick, ticks, start = Tick(), 0, now
            tick:SetOnTick(function(delta) ticks = ticks + 1 assert(near(delta, 1 / 60)) end)
            tick:Update()
            for frame = 1, 10 * rate do
                now = start + math.floor((frame + frame % 2 * 0.2) * 1000 / rate)
                ticks = 0
                tick:Update()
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
