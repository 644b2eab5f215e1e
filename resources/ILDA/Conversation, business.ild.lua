-- One explains how it goes up, the other asks whether it will; then they shake hands.
local figure, wardrobe = require "figure", require "wardrobe"

local framesPerBeat = 3
local idle = {armL = {16, 60, 40, 80}, armR = {16, 60, 40, 80}}
local explain = {armL = {16, 60, 40, 80}, armR = {40, 70, 125, 80}, smile = 0.8}
local point = {armL = {30, 70, 80, 100}, armR = {50, 70, 150, 80}, bow = 6, smile = 1}
local think = {armL = {18, 90, 70, 160}, armR = {40, 90, 158, 100}, cock = 10, nod = 8, smile = -0.4}
local shrug = {armL = {36, 20, 100, 30}, armR = {36, 20, 100, 30}, nod = -8, cock = -8, smile = -0.2}
local startled = {armL = {20, 60, 50, 80}, armR = {24, 60, 60, 80}, bow = -10, nod = -10, smile = -0.8}
local shake = {armL = {16, 30, 20, 60}, armR = {42, 90, 70, 90}, bow = 8, smile = 1}
local laugh = {armL = {16, 30, 20, 60}, armR = {42, 90, 70, 90}, bow = -6, nod = -16, smile = 1, open = 1}
local function at(beat, pose, nod)
    local key = {beat}
    for name, value in pairs(pose) do key[name] = value end
    key.nod = (key.nod or 0) + (nod or 0)
    return key
end
local function person(keys, facing, build)
    -- For the handshake they come closer.
    for _, key in ipairs(keys) do
        if key[1] > 11 and key[1] < 14.5 then key.shift = facing > 0 and 0.06 or -0.06 end
    end
    return (figure.rehearse(16, keys, {framesPerBeat = framesPerBeat, facing = facing, floor = -0.9, isSliding = true,
        build = build}))
end
-- What one does, the other answers half a beat later.
local him = person({at(0, explain), at(1, point), at(2, explain, 8), at(3, point), at(4.2, idle), at(5, startled),
    at(6, startled), at(6.8, think), at(7.8, think), at(8.6, shrug), at(9.4, point), at(10.4, explain), at(11.5, shake),
    at(12, shake, 10), at(12.5, shake), at(13, laugh), at(14, laugh, 8), at(15, idle)}, 58,
    figure.build("round", {height = 0.88}))
local her = person({at(0, idle), at(1.5, idle, 10), at(2.5, idle), at(3.5, think), at(4.4, shrug), at(5.5, explain),
    at(6.5, shrug), at(7.5, explain), at(8.5, idle), at(9.9, startled), at(10.7, think, 10), at(11.5, shake),
    at(12, shake, 10), at(12.5, shake), at(13.3, laugh), at(14.2, laugh, 8), at(15, idle)}, -58,
    figure.build("slim", {height = 0.78}))

-- A bubble that grows from the speaker's head, with what he means.
local function bubble(x, way, grown, draw)
    if grown < 0.2 then return end
    push()
    move(x * 0.5 + way * 0.18, 0.453)
    scale(0.9 * grown)
    move(-way * 0.2, 0.33)
    color(white)
    blob {-0.36, 0, -0.33, 0.2, 0, 0.24, 0.33, 0.2, 0.36, 0, 0.32, -0.16, way * 0.08 + 0.05, -0.19, way * 0.08 + 0.05,
        -0.19, way * 0.2, -0.33, way * 0.2, -0.33, way * 0.08 - 0.05, -0.19, way * 0.08 - 0.05, -0.19, -0.32, -0.16}
    draw()
    pop()
end
-- The line of business as far as it is drawn.
local function chart(shown)
    local corners = {-0.24, -0.1, -0.1, 0.02, 0.03, -0.05, 0.22, 0.14}
    local points = {corners[1], corners[2]}
    for i = 3, 7, 2 do
        local part = clamp(3 * shown - (i - 3) / 2, 0, 1)
        if part > 0 then
            points[#points + 1] = lerp(corners[i - 2], corners[i], part)
            points[#points + 1] = lerp(corners[i - 1], corners[i + 1], part)
        end
    end
    if #points > 2 then line(points) end
    if shown >= 1 then line {0.12, 0.13, 0.22, 0.14, 0.21, 0.04} end
end

return {beats = 16, framesPerBeat = framesPerBeat, draw = function(beat)
    local function during(a, b) return ease(a, a + 0.4, beat) - ease(b - 0.4, b, beat) end
    local plan, doubt, gain = during(0, 4.3), during(4.4, 8.3), during(8.4, 11)
    bubble(-0.38, -1, plan, function()
        color(green)
        chart((beat - 0.3) / 2.2)
    end)
    bubble(0.38, 1, doubt, function()
        color(red)
        curve {-0.07, 0.08, 0, 0.15, 0.08, 0.08, 0.01, -0.01, 0, -0.06}
        line {0, -0.11, 0, -0.135}
    end)
    bubble(-0.38, -1, gain, function()
        color(yellow)
        circle(0, 0.02, 0.12)
        curve {0.05, 0.06, -0.05, 0.06, 0, 0.02, 0.05, -0.02, -0.05, -0.03}
        line {0, 0.1, 0, -0.06}
    end)
    local function speaking(j, amount)
        j.pose.open = max(j.pose.open, amount * (0.45 + 0.45 * sin(tau * beat * 1.5)))
        return j
    end
    push()
    move(-0.4, 0)
    figure.draw(speaking(him(beat), max(plan, gain)), {top = azure, legs = azure, head = yellow, held = function(j)
        local x, y = figure.seen({j.neck[1] + j.face[1] * 0.08, j.neck[2], 0}, 0)
        color(red)
        shape {x - 0.015, y - 0.06, x + 0.015, y - 0.06, x + 0.03, y - 0.2, x, y - 0.24, x - 0.03, y - 0.2}
    end})
    pop()
    push()
    move(0.38, 0)
    figure.draw(speaking(her(beat), doubt), {top = magenta, legs = violet, head = yellow, hair = wardrobe.bun(orange)})
    pop()
end}
