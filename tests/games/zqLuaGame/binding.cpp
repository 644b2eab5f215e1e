#include "TestEngine.h"

TEST_F(LuaGame, ReachesNativeObjects)
{
    Engine& engine = show();
    engine.run("function OnKeyUp(visualizer) game = visualizer end", "test");
    engine.pressKey(Qt::Key_Up, true);
    for (const char* fact : {
             "zqColorUtil.lerpInt(0xFF0000, 0x0000FF, 0.5) & 0xFF00 == 0",
             "zqColorUtil.lerpInt(0xFF0000, 0x0000FF, 7) == 0x0000FF",
             "QString.fromStdString('\xc3\xa4'):toStdString() == '\xc3\xa4'",
             "QString.new():toStdString() == ''",
             "zqVec2.new().x == 0 and zqVec2.new(1, 2.5).y == 2.5",
             "math.type(zqTextLabel.new(QString.fromStdString('A'), 0.5, zqVec2.new()):getColor()) == 'integer'",
             "zqCore.instance():resourceDir():toStdString() ~= ''",
             "game.m_soundEffects == game.m_soundEffects and game.m_renderer ~= nil",
             "game:readResourceFile('Data/marked.lua') == 'marked = true\\n'",
         })
        EXPECT_TRUE(engine.run(std::string("assert(") + fact + ")", fact));
    EXPECT_TRUE(engine.run(R"(
        local label = zqTextLabel.new(QString.fromStdString("Hi"), 0.1, zqVec2.new(0.5, 0.5))
        local position = label:getPosition()
        position.x = 9
        assert(position.x == 9 and label:getPosition().x == 0.5, "a vector is a copy")
    )",
        "copies"));
}

TEST_F(LuaGame, RefusesWrongArguments)
{
    Engine& engine = show();
    for (const char* fault : {"zqVec2.new('a', 1)", "zqVec2.new().z = 1", "zqVec2.x(1)", "zqTextLabel.new(1, 1, 1)",
             "QString.toStdString(zqVec2.new())", "QString.toStdString({})", "QString.toStdString(io.stdout)",
             "zqCore.resourceDir()", "zqRendererOpenlase.begin(nil, 0)"})
        EXPECT_TRUE(engine.run(std::string("assert(not pcall(load[[") + fault + "]]))", fault)) << fault;
}

TEST_F(LuaGame, DrawsWithoutMakingAnything)
{
    Engine& engine = show();
    engine.run(R"(
        function OnDraw(visualizer)
            collectgarbage("stop")
            local function Draw(count, dwelling)
                visualizer.m_renderer:begin(OL_POINTS)
                for i = 1, count do visualizer.m_renderer:vertex(0.5, -0.5, 0xFF0000, dwelling) end
                visualizer.m_renderer:end_()
            end
            Draw(1, 2.5)
            local before = collectgarbage("count")
            Draw(10, 2.4)
            grown = collectgarbage("count") - before
        end
    )",
        "test");
    int lit = 0;
    for (const zqVertex& point : stage.nextFrame())
        lit += point.x() == 0.5f && point.y() == -0.5f && !point.isBlank();
    EXPECT_EQ(lit % (3 + 10 * 2), 0) << "a half is rounded up; a frame with time to spare shows each point longer";
    EXPECT_TRUE(engine.run("assert(grown == 0, grown)", "test"));
}
