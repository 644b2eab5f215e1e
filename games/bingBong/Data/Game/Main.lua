include("Data/GameCourse.lua")
include("Data/Game/Level.lua")

SFX = { SOUNDTRACK = 1, BUBBLE = 2, HIT = 3 }

Game.sounds = {
    [SFX.SOUNDTRACK] = "bingBong/binBongMain.wav",
    [SFX.BUBBLE] = "bingBong/bubblePop.wav",
    [SFX.HIT] = "bingBong/bounce.wav"
}
Game.music = SFX.SOUNDTRACK
Game.World = Level

-- The ball already bounces.
function Game.Title()
    local title = Object()
    title:AddChild(TextLabel("READY", 0.075, Vector(200, 400), 0xf15e75))
    title:AddChild(Runner())
    return title
end
