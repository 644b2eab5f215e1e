include("Data/GameCourse.lua")
include("Data/External/json.lua")
include("Data/Game/Ball.lua")
include("Data/Game/Bat.lua")
include("Data/Game/Crystal.lua")
include("Data/Game/Sights.lua")
include("Data/Game/Field.lua")
include("Data/Game/World.lua")

SFX = { BAT = 1 }

Game.sounds = { [SFX.BAT] = "bricks/breakbat.wav" }
Game.World = World
Game.pause_position = Vector(500, 1000)
Game.resume_position = Vector(500, 1620) -- below the crystal and the lives
Game.hides_in_pause = true

function Game.Load()
    World.levels = json.decode(Graphics.visualizer:readResourceFile("Data/Game/Levels.json"))
end
