-- Hips against shoulders, down to the floor and up again.
local figure, wardrobe = require "figure", require "wardrobe"

local keys = {}
for i = 0, 15 do
    local beat, way = i / 2, i % 2 == 0 and 1 or -1
    local deep = 12 + 34 * wave(beat, 8)
    keys[#keys + 1] = {beat, turn = 24 * way, twist = -46 * way, bow = 4 + deep / 3, nod = -deep / 4,
        legL = {deep, 72, deep * 0.9, -90}, legR = {deep, 72, deep * 0.9, -90},
        armL = {34 + 8 * way, 40 - 50 * way, 92, 80 + 20 * way}, armR = {34 - 8 * way, 40 + 50 * way, 92,
            80 - 20 * way}}
end

return figure.dance(8, keys, {top = yellow, legs = pink, head = yellow, hair = wardrobe.pigtails(orange),
    skirt = wardrobe.skirt(red, 0.25, 0.19)})
