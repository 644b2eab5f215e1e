include("Data/GameCourse.lua")
include("Data/Game/World.lua")

SFX = { AMBIENT = 1, WALL_BOUNCE = 2, COLLISION = 3 }

Game.sounds = {
    [SFX.AMBIENT] = "absorb/ambient.wav",
    [SFX.WALL_BOUNCE] = "absorb/wallbounce.wav",
    [SFX.COLLISION] = "absorb/collision.wav"
}
Game.music = SFX.AMBIENT
Game.World = World

function Game.Title() return TextLabel("ABSORB", 0.075, Vector(260, 400), 0x42d4f5) end
