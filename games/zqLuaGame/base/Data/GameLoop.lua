-- What a game's entry script includes: the shared scripts, then the game's own "Data/Graphics.lua" and
-- "Data/Game/Main.lua". The latter defines Load, StartGame, Stop, Reset, Update(delta) and Draw, or leaves that to
-- "Data/GameCourse.lua".

function Handler(message)
    log("Lua: " .. tostring(message))
    return "Handled this message: " .. tostring(message)
end

function print(...)
    local text = ""
    for i = 1, select("#", ...) do text = text .. tostring((select(i, ...))) .. " " end
    log(text)
end

math.randomseed(math.floor(os.time() + 1000 * os.clock()))

-- The keys that are held, as in `InputEvents.LeftKeyPress`. A tap may be shorter than a frame: it counts until an update
-- has seen it.
InputEvents = {}

local unseen, let_go, presses = {}, {}, {}

-- Whether a key was pressed since the last time that somebody asked.
function TakePress(flag)
    local is_pressed = presses[flag] or false
    presses[flag] = nil
    return is_pressed
end

for _, key in ipairs { "Left", "Right", "Up", "Down", "Space", "PageUp", "PageDown" } do
    local flag = key .. "KeyPress"
    InputEvents[flag] = false
    _G["OnKey" .. key] = function(_, pressed)
        if pressed then
            unseen[flag] = true
            presses[flag] = true
        end
        let_go[flag] = not pressed
        InputEvents[flag] = pressed or unseen[flag] or false
    end
end

local function UpdateKeys()
    for flag in pairs(unseen) do
        unseen[flag] = nil
        if let_go[flag] then InputEvents[flag] = false end
    end
end

-- What is pressed outside play does nothing in it.
function DropPresses()
    UpdateKeys()
    presses = {}
end

for _, name in ipairs {
    "Helpers", "Class", "Object", "Colors", "Colorise", "State", "Vector", "Graphics", "Sound", "Tick", "Timer",
    "TextLabel", "External/easing", "Tween", "TweenTemplates", "Game/Main"
} do
    include("Data/" .. name .. ".lua")
end

local tick = Tick()
tick:SetOnTick(function(delta)
    Update(delta)
    UpdateKeys()
end)

function InitVis(visualizer)
    Graphics.init_visualizer(visualizer)
    Sound.init_visualizer(visualizer)
    Load()
end

function OnDraw(visualizer)
    tick:Update(visualizer.m_renderer:getLastFrameDeltaSeconds())
    Draw()
end

function OnStart() StartGame() end

function OnReset()
    DropPresses()
    Reset()
end

function OnStop()
    DropPresses()
    Stop()
end
