-- Heels against elbows, all the way down to the floor in four beats, and up again.
local figure, wardrobe = require "figure", require "wardrobe"

local keys = {}
for i = 0, 15 do
    local beat, way = i / 2, i % 2 == 0 and 1 or -1
    local deep = ease(0, 1, wave(beat, 8)) -- 0 upright, 1 sitting on her heels
    local thigh, shin = lerp(14, 104, deep), lerp(12, 62, deep)
    keys[#keys + 1] = {beat, turn = 34 * way, twist = -62 * way, bow = 4 + 14 * deep, nod = -12 * deep, look = 20 * way,
        lean = 5 * way * (1 - deep), legL = {thigh, 62, shin, -100}, legR = {thigh, 62, shin, -100},
        armL = {44, 60 - 60 * way, 98, 70 - 60 * way}, armR = {44, 60 + 60 * way, 98, 70 + 60 * way},
        open = deep > 0.9 and 0.8 or 0, smile = 1}
end

return figure.dance(8, keys, {top = yellow, legs = pink, head = yellow, hair = wardrobe.pigtails(orange),
    skirt = wardrobe.skirt(red, 0.25, 0.19)})
