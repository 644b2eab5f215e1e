-- Four poses for the jury, a breath between them.
local figure = require "figure"

local stand = {legL = {14, 0, 8, 0}, legR = {14, 0, 8, 0}}
local poses = {
    {armL = {92, 8, 176, 20}, armR = {92, 8, 176, 20}, tilt = 0},
    {armL = {40, 50, 78, 150}, armR = {40, 50, 78, 150}, bow = 24, nod = -14, legL = {18, 50, 20, -80}, legR = {18,
        50, 20, -80}},
    {armL = {150, 0, 150, 0}, armR = {66, -10, 80, 170}, lean = -12, tilt = -8, cock = 8, look = -35, legR = {30, 10,
        20, 0}},
    {armL = {58, 0, 30, 160}, armR = {58, 0, 30, 160}, bow = -5, nod = -8},
}
local keys = {}
for i, pose in ipairs(poses) do
    for _, part in ipairs {{-0.6, 0}, {0.1, 1}, {0.5, 1.04}, {0.9, 1}} do
        local key = part[2] > 0 and {2 * i - 1.2 + part[1]} or {2 * i - 1.2 + part[1], armL = {30, 40, 40, 70},
            armR = {30, 40, 40, 70}, bow = 6, nod = 12}
        if part[2] > 0 then
            for name, value in pairs(pose) do key[name] = type(value) == "number" and value * part[2] or value end
        end
        keys[#keys + 1] = key
    end
end
table.sort(keys, function(a, b) return a[1] < b[1] end)

return figure.dance(8, keys, {framesPerBeat = 5, base = stand, top = orange, legs = red, head = yellow,
    isSliding = true,
    build = {height = 1, head = 0.92, shoulders = 1.42, chest = 1.5, waist = 1.05, arm = 1.02, upperArm = 1.9,
        elbow = 1.55, wrist = 1.4, hand = 1.25, thick = 1.45, knee = 1.35,
        ankle = 1.3, hips = 1.2, neck = 1.1},
    held = function(j)
        -- Chest and belly.
        local x, y, r = figure.seen(j.chest, 1)
        push()
        move(x, y)
        turn(-j.pose.lean)
        color(yellow)
        curve {-0.13, -0.02, -0.08, -0.07, 0, -0.04, 0, -0.04, 0.08, -0.07, 0.13, -0.02}
        line {0, -0.05, 0, -0.26}
        line {-0.05, -0.14, 0.05, -0.14}
        line {-0.045, -0.2, 0.045, -0.2}
        pop()
    end})
