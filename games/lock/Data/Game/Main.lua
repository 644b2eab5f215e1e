include("Data/GameCourse.lua")
include("Data/Game/World.lua")

SFX = { OPEN = 1, PICK = 2, MISS = 3 }

Game.sounds = { [SFX.OPEN] = "lock/open.wav", [SFX.PICK] = "lock/pick.wav", [SFX.MISS] = "lock/miss.wav" }
Game.World = World

function Game.Title() return TextLabel("Lock!", 0.075, Vector(300, 400), Colors.ORANGE) end
