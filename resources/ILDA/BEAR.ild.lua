-- A bear rubs its back on a tree until the nuts come down.
local figure = require "figure"

local up = {legL = {10, 40, 8, -60}, legR = {10, 40, 8, -60}, armL = {50, 60, 110, 60}, armR = {50, 60, 110, 60},
    lean = 5, cock = -10}
local down = {legL = {46, 66, 34, -90}, legR = {46, 66, 34, -90}, armL = {70, 50, 130, 50}, armR = {70, 50, 130, 50},
    lean = -5, cock = 12}
local function at(beat, pose, lean)
    local key = {beat}
    for name, value in pairs(pose) do key[name] = value end
    key.lean = lean
    return key
end
local place = figure.rehearse(4, {at(0, up, 5), at(0.5, down, -6), at(1, up, -5), at(1.5, down, 6), at(2, up, 5),
    at(2.5, down, -6), at(3, up, -5), at(3.5, down, 6)},
    {framesPerBeat = 3, floor = -0.88, isSliding = true, build = {height = 1.02, head = 1.5, chest = 2, waist = 2.6,
        seat = 2.7, hips = 1.2, thigh = 0.6, shin = 0.6, thick = 1.6,
        knee = 1.9, ankle = 2.1, sole = 1.5, arm = 0.8, forearm = 0.8, upperArm = 1.8, elbow = 1.9, wrist = 2.3,
            hand = 1.6, shoulders = 1.25, neck = 0.8}})

return {beats = 4, framesPerBeat = 3, draw = function(beat)
    local shake = 0.02 * sin(tau * beat)
    color(green)
    local crown = {}
    for i = 0, 17 do
        local a, r = tau * i / 18, i % 2 == 0 and 1 or 0.84
        crown[#crown + 1], crown[#crown + 2] = shake + 0.58 * r * cos(a), 0.77 + 0.2 * r * sin(a)
    end
    blob(crown)
    color(violet)
    for _, side in ipairs {-1, 1} do line {side * 0.23, 0.62, side * 0.22, 0} end
    for i = 0, 2 do
        local t = (beat / 4 + i / 3) % 1
        color(yellow)
        ball(({-0.6, 0.62, -0.74})[i + 1], 0.66 - 1.5 * t * t, 0.035)
    end
    local j = place(beat)
    figure.draw(j, {top = orange, legs = orange, head = orange, hair = {behind = function()
        local x, y, r = figure.seen(j.head, j.build.head)
        color(orange)
        for _, side in ipairs {-1, 1} do ball(x + side * r * 0.72 + 0.01 * j.pose.cock * 0.3, y + r * 0.72,
            r * 0.32) end
    end, over = function()
        local x, y, r = figure.seen(j.head, j.build.head)
        push()
        move(x, y)
        turn(-math.deg(math.atan(j.crown[1], j.crown[2])))
        ball(0, -r * 0.36, r * 0.42, r * 0.32)
        color(white)
        for _, side in ipairs {-1, 1} do curve {side * r * 0.5, r * 0.14, side * r * 0.34, r * 0.25, side * r * 0.18,
            r * 0.14} end
        color(red)
        ball(0, -r * 0.22, r * 0.13, r * 0.09)
        curve {-r * 0.16, -r * 0.46, 0, -r * 0.54, r * 0.16, -r * 0.46}
        pop()
    end}})
end}
