-- The course that most games take: a title over a new world until the start, the pause, and back again. The game's
-- "Data/Game/Main.lua" includes it and fills in what is its own. Every reset makes a new world.
include("Data/Pause.lua")
include("Data/Resume.lua")

Game = {
    sounds = {}, -- files by number
    music = nil, -- the sound that repeats while the game is in play, unless the world `is_silent`
    has_music_in_pause = false, -- it goes on there, and in the countdown after it
    World = nil, -- a class; while it `is_calm`, no countdown follows a pause
    Title = nil, -- makes what shows before the start, if anything does: a class, or a function
    pause_position = Vector(300, 700),
    resume_position = nil, -- of the countdown after it, where the world would lie behind "PAUSE"
    hides_in_pause = false
}

-- Reads maps and levels, once.
function Game.Load() end

local world, title, pause, resume

function Load()
    for id, path in pairs(Game.sounds) do Sound.Add(id, path) end
    Game.Load()
    Reset()
end

function Reset()
    world = Game.World()
    world.pipe_update:Set(false)
    title = Game.Title and Game.Title()
    pause, resume = nil, nil
end

local function Play()
    resume = nil
    DropPresses()
    world.pipe_update:Set(true)
end

function StartGame()
    world.pipe_render:Set(true)
    if pause and not world.is_calm then
        resume = Resume(Game.resume_position or Game.pause_position, Play)
    else
        Play()
    end
    title, pause = nil, nil
end

function Stop()
    world.pipe_update:Set(false)
    world.pipe_render:Set(not Game.hides_in_pause)
    pause, resume = Pause(Game.pause_position), nil
end

function Update(delta)
    if resume then resume:Update(delta) end
    world:Update(delta)
    if title then title:Update(delta) end
    if not Game.music then return end
    if Game.has_music_in_pause then
        Sound.HoldMusic(Game.music, not world.is_silent)
    else
        Sound.Hold(Game.music, not world.is_silent and not resume)
    end
end

function Draw()
    world:Draw()
    if pause then pause:Draw() end
    if resume then resume:Draw() end
    if title then title:Draw() end
end
