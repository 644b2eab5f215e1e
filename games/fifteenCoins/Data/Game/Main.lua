include("Data/GameCourse.lua")
include("Data/Game/World.lua")

SFX = { SOUNDTRACK = 1, COIN = 2, BEEP = 3, COLLISION = 4, HIT = 5 }

Game.sounds = {
    [SFX.SOUNDTRACK] = "fifteenCoins/soundtrack.wav",
    [SFX.COIN] = "fifteenCoins/coin.wav",
    [SFX.BEEP] = "fifteenCoins/beep.wav",
    [SFX.COLLISION] = "fifteenCoins/collision.wav",
    [SFX.HIT] = "fifteenCoins/hit.wav"
}
Game.music = SFX.SOUNDTRACK
Game.has_music_in_pause = true
Game.World = World

function Game.Title() return TextLabel("Collect coins!", 0.075, Vector(120, 400), Colors.ORANGE) end
