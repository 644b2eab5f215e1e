-- One hand on the hip; the other draws the beat from floor to sky.
local figure, wardrobe = require "figure", require "wardrobe"

local up = {armL = {48, -20, 62, 150}, armR = {142, 10, 146, 10}, legL = {10, 40, 16, -80}, legR = {26, 0, 14, 0},
    lean = 12, tilt = 10, cock = 8, look = 25, gaze = 1, smile = 1}
local down = {armL = {48, -20, 62, 150}, armR = {24, 150, 40, 165}, legL = {16, 50, 24, -80}, legR = {20, 20, 20,
    -40}, lean = -10, bow = 10, tilt = -12, look = -20, cock = -6, gaze = -1}
local function at(beat, pose)
    local key = {beat}
    for name, value in pairs(pose) do key[name] = value end
    return key
end

return figure.dance(4, {
    at(0, up), at(0.55, up), at(1, down), at(1.55, down), at(2, up), at(2.55, up), at(3, down), at(3.45, down),
}, {mirrored = true, build = figure.builds.strong, top = magenta, legs = violet, head = yellow,
    hair = wardrobe.afro(orange)})
