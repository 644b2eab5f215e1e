-- A girl skips: twice plainly, twice with crossed arms.
local figure, wardrobe = require "figure", require "wardrobe"

local function hands(isCrossed, up)
    return isCrossed and {24, 100, 46 + up, 176} or {26, 10, 66 + up, 20}
end
local keys = {}
for i = 0, 3 do
    local isCrossed = i >= 2
    local low = {legL = {16, 60, 24, -90}, legR = {16, 60, 24, -90}}
    keys[#keys + 1] = {i, legL = low.legL, legR = low.legR, armL = hands(isCrossed, 10), armR = hands(isCrossed, 10),
        bow = 6}
    keys[#keys + 1] = {i + 0.5, legL = {8, 40, 26, -90}, legR = {8, 40, 26, -90}, armL = hands(isCrossed, -10),
        armR = hands(isCrossed, -10), lift = 0.2, bow = 2}
end
local place = figure.rehearse(4, keys, {framesPerBeat = 5, floor = -0.88, isSliding = true, build = {height = 0.9,
    head = 1.2}, hair = wardrobe.pigtails(orange, 0.24)})
local hair, skirt = wardrobe.pigtails(orange, 0.24), wardrobe.skirt(magenta, 0.24, 0.2)
local frames = {framesPerBeat = 5}
for i = 0, 19 do frames[#frames + 1] = place(i / 5) end
skirt.prepare(frames)

return {beats = 4, framesPerBeat = 5, draw = function(beat)
    local j = place(beat)
    local lx, ly = figure.seen(j.handL, 0)
    local rx, ry = figure.seen(j.handR, 0)
    -- Under the feet at the top of the jump, behind the head while she lands.
    local a = tau * (beat - 0.5)
    local height, depth = -cos(a), sin(a)
    local function rope()
        color(yellow)
        local points = {lx, ly}
        for i = 1, 7 do
            local s = i / 8
            local bow = sin(math.pi * s) ^ 0.7
            local wide = 1 + 0.35 * sin(math.pi * s)
            points[#points + 1] = lerp(lx, rx, s) * wide + (s - 0.5) * (lx < rx and 0.55 or -0.75) * bow
            points[#points + 1] = lerp(ly, ry, s) + bow * (height > 0 and 0.95 or 0.72) * height
        end
        points[#points + 1], points[#points + 2] = rx, ry
        curve(points)
    end
    if depth < 0 then rope() end
    figure.draw(j, {top = cyan, legs = pink, head = yellow, hair = hair, skirt = skirt})
    if depth >= 0 then rope() end
    color(green)
    line {-0.5, -0.9, 0.5, -0.9}
end}
