-- What a game's entry script begins with: the shared scripts, then the game's own "Data/Graphics.lua" and
-- "Data/Game/Main.lua". The latter defines Load, StartGame, Stop, Reset, Update(delta) and Draw.
--
--     include("Data/GameLoop.lua")
--     GameLoop { OnKeyLeft = "LeftKeyPress", OnKeyRight = "RightKeyPress" }
--
-- names the functions that the engine calls for keys, and the flags of `InputEvents` that they set.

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

for _, name in ipairs {
    "Helpers", "Class", "Object", "Colors", "Colorise", "State", "Vector", "Graphics", "Sound", "Tick", "Timer",
    "TextLabel", "Game/Main", "TweenTemplates", "External/easing", "Tween"
} do
    include("Data/" .. name .. ".lua")
end

InputEvents = {}

-- A tap may be shorter than a frame: a key stays pressed until an update has seen it.
local unseen, let_go = {}, {}

function GameLoop(keys)
    for callback, flag in pairs(keys) do
        InputEvents[flag] = false
        _G[callback] = function(_, pressed)
            if pressed then unseen[flag] = true end
            let_go[flag] = not pressed
            InputEvents[flag] = pressed or unseen[flag] or false
        end
    end
end

local function UpdateKeys()
    for flag in pairs(unseen) do
        unseen[flag] = nil
        if let_go[flag] then InputEvents[flag] = false end
    end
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

function OnDraw()
    tick:Update()
    Draw()
end

function OnStart() StartGame() end
function OnReset() Reset() end

function OnStop()
    -- Nobody tells a paused game that a key was let go.
    for flag in pairs(InputEvents) do
        InputEvents[flag] = false
        unseen[flag] = nil
    end
    Stop()
end
