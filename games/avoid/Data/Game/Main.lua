include("Data/GameCourse.lua")
include("Data/Game/World.lua")

SFX = { SOUNDTRACK = 1, COLLISION = 2 }

Game.sounds = { [SFX.SOUNDTRACK] = "avoid/soundtrack.wav", [SFX.COLLISION] = "avoid/collision.wav" }
Game.music = SFX.SOUNDTRACK
Game.World = World

function Game.Title() return TextLabel("Avoid!", 0.075, Vector(280, 400), Colors.ORANGE) end
