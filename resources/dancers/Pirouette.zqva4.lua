-- Opens the arms, turns twice on one foot, and bows.
local figure, wardrobe = require "figure", require "wardrobe"

local passe = {legL = {3, 0, 0, 0}, legR = {72, 35, 50, 170}, armL = {62, 70, 84, 140}, armR = {62, 70, 84, 140}}
local function at(beat, pose, turn)
    local key = {beat, turn = turn}
    for name, value in pairs(pose) do key[name] = value end
    return key
end

return figure.dance(8, {
    {0, armL = {80, 20, 96, 0}, armR = {70, 60, 84, 130}, legL = {30, 40, 26, -60}, legR = {22, -40, 10, -60},
        turn = 0},
    {0.8, armL = {84, 0, 92, 0}, armR = {70, 70, 84, 140}, legL = {34, 50, 34, -70}, legR = {26, -40, 10, -40},
        turn = -18},
    at(1.5, passe, 120), at(2.25, passe, 360), at(3, passe, 600),
    {3.8, armL = {70, 40, 80, 30}, armR = {70, 40, 80, 30}, legL = {8, 0, 4, -60}, legR = {30, 20, 20, -40},
        turn = 715},
    {4.5, armL = {84, 0, 96, 0}, armR = {150, 10, 164, 170}, legL = {6, 0, 2, -60}, legR = {52, -70, 46, -80},
        turn = 720, lean = -4, bow = 10},
    {5.6, armL = {84, 0, 96, 0}, armR = {152, 10, 166, 170}, legL = {6, 0, 2, -60}, legR = {58, -70, 52, -80},
        turn = 722, lean = -5, bow = 13},
    {6.6, armL = {60, 0, 70, 10}, armR = {60, 40, 40, 150}, legL = {22, 60, 26, -80}, legR = {24, -60, 60, -90},
        turn = 720, bow = 34, nod = 20},
    {7.2, armL = {60, 0, 70, 10}, armR = {60, 40, 40, 150}, legL = {22, 60, 26, -80}, legR = {24, -60, 60, -90},
        turn = 720, bow = 34, nod = 18},
}, {spin = 720, build = figure.builds.slim, top = magenta, legs = pink, head = yellow,
    hair = wardrobe.bun(orange), skirt = wardrobe.skirt(cyan, 0.2, 0.24)})
