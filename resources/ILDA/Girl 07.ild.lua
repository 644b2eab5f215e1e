-- A girl skips: twice plainly, twice with crossed arms, and is rather proud of it.
local figure, wardrobe = require "figure", require "wardrobe"

local framesPerBeat = 5
local function hands(isCrossed, up)
    return isCrossed and {24, 100, 46 + up, 176} or {26, 10, 66 + up, 20}
end
local keys = {}
for i = 0, 3 do
    local isCrossed = i >= 2
    local down, up = hands(isCrossed, 10), hands(isCrossed, -10)
    keys[#keys + 1] = {i, legL = {20, 60, 32, -90}, legR = {20, 60, 32, -90}, armL = down, armR = down, bow = 8,
        smile = isCrossed and 0.1 or 0.7}
    keys[#keys + 1] = {i + 0.22, legL = {4, 20, 4, -90}, legR = {4, 20, 4, -90}, armL = down, armR = down, bow = 2,
        lift = 0.03, smile = 0.7}
    keys[#keys + 1] = {i + 0.52, legL = {10, 50, 34, -90}, legR = {10, 50, 34, -90}, armL = up, armR = up, lift = 0.26,
        smile = 1, open = isCrossed and 0.8 or 0.3}
    keys[#keys + 1] = {i + 0.84, legL = {5, 20, 6, -90}, legR = {5, 20, 6, -90}, armL = down, armR = down, lift = 0.03,
        smile = 0.7}
end
local hair, skirt = wardrobe.pigtails(orange, 0.26), wardrobe.skirt(magenta, 0.2, 0.19)
local place = figure.rehearse(4, keys, {framesPerBeat = framesPerBeat, floor = -0.86, isSliding = true,
    build = figure.build("child", {height = 1.14}), hair = hair, skirt = skirt})

return {beats = 4, framesPerBeat = framesPerBeat, draw = function(beat)
    local j = place(beat)
    local lx, ly = figure.seen(j.handL, 0)
    local rx, ry = figure.seen(j.handR, 0)
    -- Over her head when she lands, down before her, and under the feet at the top of the jump.
    local a = tau * (beat - 0.5)
    local height, depth = -cos(a), -sin(a)
    local reach = height > 0 and 0.94 - ly or ly + 0.76
    local function rope()
        color(lime)
        local points = {lx, ly}
        for i = 1, 7 do
            local s = i / 8
            local bow = sin(math.pi * s) ^ 0.7
            local wide = 1 + 0.35 * sin(math.pi * s)
            points[#points + 1] = lerp(lx, rx, s) * wide + (s - 0.5) * (lx < rx and 0.55 or -0.75) * bow
            points[#points + 1] = lerp(ly, ry, s) + bow * reach * height
        end
        points[#points + 1], points[#points + 2] = rx, ry
        curve(points)
    end
    if depth < 0 then rope() end
    figure.draw(j, {top = cyan, legs = pink, head = yellow, hair = hair, skirt = skirt})
    if depth >= 0 then rope() end
    color(green)
    line {-0.5, -0.88, 0.5, -0.88}
end}
