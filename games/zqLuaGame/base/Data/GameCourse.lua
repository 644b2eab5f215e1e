-- The course that most games take: a title over a new world until the start, the pause, and back again. The game's
-- "Data/Game/Main.lua" includes it and fills in what is its own.
include("Data/Pause.lua")

Game = {
    sounds = {}, -- files by number
    music = nil, -- the sound that repeats
    Title = nil, -- classes
    World = nil,
    pause_position = Vector(300, 700)
}

-- The world starts to move or goes on; it may decide whether its music does.
function Game.OnPlay(world, isResumed) end

local world, title, pause

function Load()
    for id, path in pairs(Game.sounds) do Sound.Add(id, path) end
    if Game.music then Sound.SetLoops(Game.music, -2) end
    Reset()
end

function Reset()
    if Game.music then Sound.Stop(Game.music) end
    world = Game.World()
    world.pipe_update:Set(false)
    title = Game.Title()
    pause = nil
end

function StartGame()
    local isResumed = pause ~= nil
    title = nil
    pause = nil
    world.pipe_update:Set(true)
    Game.OnPlay(world, isResumed)
end

function Stop()
    world.pipe_update:Set(false)
    pause = Pause(Game.pause_position)
    if Game.music then Sound.Stop(Game.music) end
end

function Update(delta)
    world:Update(delta)
    if title then title:Update(delta) end
end

function Draw()
    world:Draw()
    if pause then pause:Draw() end
    if title then title:Draw() end
end
