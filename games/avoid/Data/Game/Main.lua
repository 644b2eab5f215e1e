include("Data/GameCourse.lua")
include("Data/GameTitle.lua")
include("Data/Game/World.lua")

SFX = { SOUNDTRACK = 1, COLLISION = 2 }

Game.sounds = { [SFX.SOUNDTRACK] = "avoid/soundtrack.wav", [SFX.COLLISION] = "avoid/collision.wav" }
Game.music = SFX.SOUNDTRACK
Game.Title = GameTitle
Game.World = World

function Game.OnPlay(world)
    if world.is_running then world:RestartMusic() end
end
