-- The shoulders roll for three beats, a clap above the head on the fourth, and once round into the next bar.
local figure, wardrobe = require "figure", require "wardrobe"

local bar = {
    {0, legL = {30, 30, 22, -50}, legR = {12, 40, 26, -80}, armL = {66, 30, 112, 90}, armR = {30, -60, 80, 70},
        tilt = 20, lean = 13, twist = -18, bow = 12, cock = 12, smile = 1},
    {0.5, legL = {10, 20, 6, -60}, legR = {10, 20, 6, -60}, armL = {56, -30, 100, 60}, armR = {56, 40, 104, 80},
        bow = -4},
    {1, legL = {12, 40, 26, -80}, legR = {30, 30, 22, -50}, armL = {30, -60, 80, 70}, armR = {66, 30, 112, 90},
        tilt = -20, lean = -13, twist = 18, bow = 12, cock = -12, smile = 1},
    {1.5, legL = {10, 20, 6, -60}, legR = {10, 20, 6, -60}, armL = {56, 40, 104, 80}, armR = {56, -30, 100, 60},
        bow = -4},
    {2, legL = {40, 45, 36, -70}, legR = {40, 45, 36, -70}, armL = {50, 10, 30, 60}, armR = {50, 10, 30, 60},
        bow = 24, nod = -14},
    {2.6, legL = {8, 20, 4, -60}, legR = {8, 20, 4, -60}, armL = {128, 10, 150, 60}, armR = {128, 10, 150, 60},
        bow = -4},
    {3, legL = {5, 0, 0, 0}, legR = {5, 0, 0, 0}, armL = {172, 0, 230, 20}, armR = {172, 0, 230, 20}, lift = 0.05,
        bow = -6, open = 1, smile = 1},
    {3.25, legL = {12, 30, 16, -80}, legR = {12, 30, 16, -80}, armL = {110, 0, 130, 30}, armR = {110, 0, 130, 30},
        bow = 4},
}
-- The second bar is the first one in a mirror; he turns the same way at the end of each.
local keys = {}
for round = 0, 1 do
    for _, pose in ipairs(bar) do
        local key = figure.mirror(pose)
        if round == 1 then key = figure.mirror(key) end
        key[1] = pose[1] + 4 * round
        key.turn = 360 * round + (pose[1] > 3.1 and 40 or 0)
        keys[#keys + 1] = key
    end
end

return figure.dance(8, keys, {spin = 720, build = figure.builds.round, top = cyan, legs = azure, head = yellow,
    hat = wardrobe.cap(magenta)})
