-- Gathers in the knees, opens in the air, lands softly.
local figure, wardrobe = require "figure", require "wardrobe"

local crouch = {legL = {50, 70, 44, -90}, legR = {50, 70, 44, -90}, armL = {36, -60, 20, -40}, armR = {36, -60, 20,
    -40}, bow = 26, nod = -10, smile = -0.1}
local stand = {legL = {5, 0, 2, 0}, legR = {5, 0, 2, 0}, armL = {16, 30, 24, 60}, armR = {16, 30, 24, 60}}
local function at(beat, pose, lift)
    local key = {beat, lift = lift}
    for name, value in pairs(pose) do key[name] = value end
    return key
end

return figure.dance(4, {
    at(0, stand), at(0.7, crouch),
    {1, legL = {4, 0, 0, 0}, legR = {4, 0, 0, 0}, armL = {90, 20, 110, 10}, armR = {90, 20, 110, 10}, lift = 0.04},
    {1.4, legL = {52, 0, 48, 0}, legR = {52, 0, 48, 0}, armL = {134, 0, 136, 0}, armR = {134, 0, 136, 0}, lift = 0.33,
        nod = -12, open = 1, smile = 1},
    {1.8, legL = {12, 20, 6, 0}, legR = {12, 20, 6, 0}, armL = {110, 0, 120, 0}, armR = {110, 0, 120, 0}, lift = 0.03},
    at(2.1, crouch),
    at(2.6, stand),
    {3, legL = {14, 60, 20, -90}, legR = {14, 60, 20, -90}, armL = {110, 60, 176, 0}, armR = {110, 60, 176, 0}},
    {3.25, legL = {5, 0, 2, 0}, legR = {5, 0, 2, 0}, armL = {130, 40, 150, 130}, armR = {130, 40, 150, 130}},
    {3.5, legL = {14, 60, 20, -90}, legR = {14, 60, 20, -90}, armL = {110, 60, 176, 0}, armR = {110, 60, 176, 0}},
}, {build = figure.build("child", {height = 1.28}), top = lime, legs = cyan, head = yellow,
    hair = wardrobe.ponytail(orange)})
