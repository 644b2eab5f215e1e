-- One explains how it goes up, the other asks whether it will; then they shake hands.
local figure, wardrobe = require "figure", require "wardrobe"

local idle = {armL = {16, 60, 40, 80}, armR = {16, 60, 40, 80}}
local explain = {armL = {16, 60, 40, 80}, armR = {40, 70, 125, 80}, look = -10}
local point = {armL = {30, 70, 80, 100}, armR = {50, 70, 150, 80}, bow = 6}
local think = {armL = {18, 90, 70, 160}, armR = {40, 90, 158, 100}, cock = 10, nod = 8}
local shrug = {armL = {36, 20, 100, 30}, armR = {36, 20, 100, 30}, nod = -8, cock = -8}
local shake = {armL = {16, 30, 20, 60}, armR = {42, 90, 70, 90}, bow = 8}
local function at(beat, pose, nod)
    local key = {beat}
    for name, value in pairs(pose) do key[name] = value end
    key.nod = (key.nod or 0) + (nod or 0)
    return key
end
local function person(keys, facing)
    return (figure.rehearse(16, keys, {framesPerBeat = 3, facing = facing, floor = -0.9, isSliding = true,
        build = {height = 0.8}}))
end
local left = person({at(0, explain), at(1, point), at(2, explain, 8), at(3, point), at(4.5, idle), at(5.5, idle, 10),
    at(6.5, idle), at(7.5, idle, 10), at(8.5, shrug),
    at(10, explain), at(11.5, shake), at(12, shake, 10), at(12.5, shake), at(13, shake, 10), at(13.5, shake), at(14.5,
        idle)}, 62)
local right = person({at(0, idle), at(1.5, idle, 8), at(3, think), at(4.5, shrug), at(5.5, explain), at(6.5, shrug),
    at(7.5, explain), at(8.5, idle), at(10, think),
    at(11.5, shake), at(12, shake, 10), at(12.5, shake), at(13, shake, 10), at(13.5, shake), at(14.5, idle)}, -62)

-- A bubble over the speaker, with what he means.
local function bubble(x, way, grown, draw)
    if grown < 0.05 then return end
    push()
    move(x * 0.5, 0.75)
    scale(0.9 * grown)
    color(white)
    blob {-0.36, 0, -0.33, 0.2, 0, 0.24, 0.33, 0.2, 0.36, 0, 0.32, -0.16, way * 0.08 + 0.05, -0.19, way * 0.08 + 0.05,
        -0.19, way * 0.2, -0.33, way * 0.2, -0.33,
        way * 0.08 - 0.05, -0.19, way * 0.08 - 0.05, -0.19, -0.32, -0.16}
    draw()
    pop()
end

return {beats = 16, framesPerBeat = 3, draw = function(beat)
    local function during(a, b) return ease(a, a + 0.4, beat) - ease(b - 0.4, b, beat) end
    bubble(-0.38, -1, during(0, 4.3), function()
        color(green)
        local shown = clamp(beat / 2.5, 0.1, 1)
        local curve_ = {-0.24, -0.1, -0.1, 0.02, 0.03, -0.05, 0.22, 0.14}
        local points = {}
        for i = 1, 8, 2 do
            if (i - 1) / 6 <= shown then points[#points + 1], points[#points + 2] = curve_[i], curve_[i + 1] end
        end
        if #points > 2 then line(points) end
        if shown == 1 then line {0.12, 0.13, 0.22, 0.14, 0.21, 0.04} end
    end)
    bubble(0.38, 1, during(4.4, 8.3), function()
        color(red)
        curve {-0.07, 0.08, 0, 0.15, 0.08, 0.08, 0.01, -0.01, 0, -0.06}
        dot(0, -0.12, 8)
    end)
    bubble(-0.38, -1, during(8.4, 11), function()
        color(yellow)
        circle(0, 0.02, 0.12)
        curve {0.05, 0.06, -0.05, 0.06, 0, 0.02, 0.05, -0.02, -0.05, -0.03}
        line {0, 0.1, 0, -0.06}
    end)
    local function dress(tie)
        return function(j)
            local x, y = figure.seen({j.neck[1] + j.face[1] * 0.05, j.neck[2], 0}, 0)
            color(tie)
            shape {x - 0.015, y - 0.05, x + 0.015, y - 0.05, x + 0.025, y - 0.2, x, y - 0.24, x - 0.025, y - 0.2}
        end
    end
    push()
    move(-0.36, 0)
    figure.draw(left(beat), {top = azure, legs = blue, head = yellow, held = dress(red)})
    pop()
    push()
    move(0.36, 0)
    figure.draw(right(beat), {top = magenta, legs = violet, head = yellow, hair = wardrobe.bun(orange),
        held = dress(cyan)})
    pop()
end}
