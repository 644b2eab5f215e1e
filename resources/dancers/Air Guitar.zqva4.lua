-- Hair, knees, and a guitar that only the laser sees.
local figure, wardrobe = require "figure", require "wardrobe"

local wide = {legL = {26, 20, 20, -30}, legR = {26, 20, 20, -30}}
local keys = {}
for i = 0, 15 do
    local beat, isDown = i / 2, i % 2 == 0
    local isWindmill = beat >= 6
    keys[#keys + 1] = {beat, armL = {52, 30, 86 + (i % 4 < 2 and 10 or -4), 36},
        armR = {40, 10, isDown and 62 or 48, isDown and 120 or 160}, bow = isDown and 20 or 2,
            nod = isDown and 34 or -16,
        lean = i % 4 < 2 and -5 or 4, open = isDown and 0 or 0.7}
    if isWindmill then
        -- One great circle for the last chord.
        keys[#keys].armR = ({{150, 0, 160, 0}, {100, 0, 100, 0}, {50, 20, 40, 60}, {60, 30, 70, 130}})[i - 11]
        keys[#keys].bow, keys[#keys].nod = ({-6, -2, 12, 16})[i - 11], ({-24, -10, 20, 20})[i - 11]
        keys[#keys].open, keys[#keys].smile = 1, 1
    end
end

return figure.dance(8, keys, {build = figure.builds.round, base = wide, top = red, legs = blue, head = yellow,
    hair = wardrobe.longHair(orange, 0.3),
    held = function(j)
        local x, y = figure.seen(j.pelvis, 0)
        local hx, hy = figure.seen(j.handL, 0)
        push()
        move(x + 0.03, y + 0.06)
        turn(math.deg(math.atan(hy - y - 0.06, hx - x - 0.03)))
        color(lime)
        shape {0.12, -0.014, 0.47, -0.014, 0.49, -0.03, 0.57, -0.026, 0.57, 0.026, 0.49, 0.03, 0.47, 0.014, 0.12, 0.014}
        blob {0.14, 0.03, 0.2, 0.11, 0.2, 0.11, 0.08, 0.085, -0.02, 0.08, -0.13, 0.12, -0.17, 0.02, -0.15, -0.1,
            -0.03, -0.075,
            0.08, -0.085, 0.18, -0.1, 0.18, -0.1, 0.14, -0.03}
        pop()
    end})
