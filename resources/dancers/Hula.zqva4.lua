-- The hips draw a circle every two beats, and the grass follows late. One hand tells of the waves, the other one of
-- the wind above.
local figure, wardrobe = require "figure", require "wardrobe"

local keys = {}
for i = 0, 15 do
    local beat = i / 4
    local aside, ahead = cos(tau * beat / 2), sin(tau * beat / 2)
    -- Both feet stand; thighs and shins lean the way that the hips go.
    local function leg(side)
        local x, z = 0.1 - side * 0.24 * aside, 0.16 * ahead + 0.3
        return {math.deg(math.atan(sqrt(x * x + z * z))), math.deg(math.atan(z, x)), 16, -75}
    end
    local ripple = 14 * sin(tau * beat / 2)
    keys[#keys + 1] = {beat, legL = leg(-1), legR = leg(1), lean = -15 * aside, bow = -9 * ahead, tilt = 11 * aside,
        cock = 6 * aside, look = -26, gaze = -0.6, smile = 1,
        armL = {122 + ripple / 2, 10, 106 - ripple, 10}, armR = {34, 70, 76 + ripple, 165}}
end

return figure.dance(4, keys, {mirrored = true, top = pink, legs = yellow, head = yellow,
    hair = wardrobe.longHair(orange, 0.34), skirt = wardrobe.grass(green, 0.34, 9)})
