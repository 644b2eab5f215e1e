-- Glides backwards across the floor, turns on a toe and glides back.
local figure, wardrobe = require "figure", require "wardrobe"

local keys = {}
-- One foot stands on its toe while the other slides; each step takes a beat.
local function step(beat, toe, flat)
    local x = 0.42 - 0.28 * beat
    keys[#keys + 1] = {beat, [toe] = {30, 90, 26, -90}, [flat] = {24, 90, 18, 90}, armL = {16, -90, 20, 60},
        armR = {20, 90, 40, 90}, shift = x, turn = 90, bow = 6}
    keys[#keys + 1] = {beat + 0.85, [toe] = {26, 90, 30, -90}, [flat] = {18, -90, 16, -90}, armL = {20, 90, 40, 90},
        armR = {16, -90, 20, 60}, shift = x - 0.24, turn = 90, bow = 9}
end
step(0, "legL", "legR")
step(1, "legR", "legL")
step(2, "legL", "legR")
keys[#keys + 1] = {3.2, legL = {4, 0, 0, 0}, legR = {26, 60, 30, -90}, armL = {50, 60, 110, 150}, armR = {30, 60, 90,
    160}, shift = -0.42, turn = 60}
keys[#keys + 1] = {3.6, legL = {5, 0, 0, 0}, legR = {12, 40, 16, -90}, armL = {40, 60, 120, 140}, armR = {100, 0, 130,
    20}, shift = -0.42, turn = -40}

return figure.dance(4, keys, {mirrored = true, isSliding = true, build = figure.builds.slim, top = white, legs = azure,
    head = white, hat = wardrobe.hat(azure)})
