include("Data/GameCourse.lua")
include("Data/Game/World.lua")

SFX = { SOUNDTRACK = 1, COIN = 2, COLLISION = 4 }

Game.sounds = {
    [SFX.SOUNDTRACK] = "fifteenCoins/soundtrack.wav",
    [SFX.COIN] = "fifteenCoins/coin.wav",
    [SFX.COLLISION] = "fifteenCoins/collision.wav"
}
Game.music = SFX.SOUNDTRACK
Game.has_music_in_pause = true
Game.World = World

function Game.Title() return TextLabel("Arrow!", 0.075, Vector(250, 400), Colors.ORANGE) end
