include("Data/GameCourse.lua")
include("Data/External/json.lua")
include("Data/Game/Map.lua")
include("Data/Game/Player.lua")
include("Data/Game/World.lua")

Game.World = World
Game.pause_position = Vector(200, 400)
Game.hides_in_pause = true

function Game.Load() World.map = Map("Data/Game/Maps/new2.json") end
