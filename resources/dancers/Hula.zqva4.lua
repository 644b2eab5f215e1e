-- The hips draw circles; the arms tell of waves, first on one side, then on the other.
local figure, wardrobe = require "figure", require "wardrobe"

local keys = {}
for i = 0, 7 do
    local beat, sway = i / 2, i % 2 == 0 and 1 or -1
    local ripple = 18 * sin(tau * beat / 2)
    keys[#keys + 1] = {beat, lean = 9 * sway, tilt = -5 * sway, cock = -6 * sway, look = -30,
        legL = {13 + 7 * sway, 40, 17 - 6 * sway, -70}, legR = {13 - 7 * sway, 40, 17 + 6 * sway, -70},
        armL = {88 - ripple, 10, 84 + ripple * 1.6, 10}, armR = {58, 130, 84 + ripple * 1.4, 165}}
end

return figure.dance(4, keys, {mirrored = true, top = pink, legs = yellow, head = yellow,
    hair = wardrobe.longHair(orange, 0.34),
    skirt = wardrobe.skirt(green, 0.36, 0.17)})
