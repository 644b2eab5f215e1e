-- He sees the message. He doesn't see the lamp.
local figure, wardrobe = require "figure", require "wardrobe"

local framesPerBeat, ground = 5, -0.86
local reading = {armL = {22, 90, 104, 90}, nod = 24, smile = 0.9}
local walk = figure.move(1, {
    {0, legR = {25, 90, 18, 90}, legL = {18, -90, 32, -90}, armR = {20, -90, 12, -60}},
    {0.5, legR = {3, 90, 5, -90}, legL = {20, 90, 44, -90}, armR = {4, 0, 14, 90}},
    {1, legL = {25, 90, 18, 90}, legR = {18, -90, 32, -90}, armR = {22, 90, 40, 90}},
    {1.5, legL = {3, 90, 5, -90}, legR = {20, 90, 44, -90}, armR = {4, 0, 14, 90}},
}, {facing = 62, base = reading})
-- The blow, the head that rings, and a look up at what stood in the way.
local stand = {legR = {10, 40, 16, -80}, legL = {10, 40, 16, -80}}
local hit = figure.move(16, {
    {0, armL = {22, 90, 104, 90}, nod = 24, smile = 0.9},
    {8, legR = {16, 90, 8, 90}, legL = {14, -90, 20, -90}, nod = 16, armL = {22, 90, 104, 90}},
    {8.25, legR = {24, 90, 16, 90}, legL = {24, -90, 34, -90}, bow = -22, nod = -20, armL = {80, 60, 110, 70},
        armR = {80, 30, 110, 70}, smile = -1, open = 1},
    {9, armL = {70, 50, 140, 90}, armR = {20, 0, 30, 60}, bow = 6, cock = 14, smile = -1},
    {9.7, armL = {70, 50, 140, 90}, armR = {20, 0, 30, 60}, bow = 5, cock = -14, smile = -1},
    {10.3, armL = {30, 40, 60, 60}, armR = {20, 0, 30, 60}, bow = -4, nod = -30, smile = -0.8},
    {11.2, armL = {30, 40, 60, 60}, armR = {20, 0, 30, 60}, bow = -4, nod = -30, smile = -0.8},
    {11.8, armL = {26, 90, 16, 90}, armR = {60, 60, 50, 90}, bow = 52, nod = -10, smile = 0, legL = {84, 80, 40, -90},
        legR = {76, 90, 54, -90}},
    {12.6, armL = {22, 90, 104, 90}, nod = 24, smile = 0.9},
}, {facing = 62, base = stand})
-- He stands from the blow until he goes on.
local function isHurt(beat) return ease(7.9, 8.1, beat) - ease(12.2, 13, beat) end
local frames = figure.perform(figure.blend(function(beat) return walk(beat % 2) end, hit, isHurt), 16, framesPerBeat,
    figure.builds.slim, ground, true)

-- How many steps he has made: none from the blow until he goes on.
local goes, strides, stepLength = 12.2, 0.8, 0.57
local function stepsAt(beat)
    if beat < 8 then return beat end
    local t = clamp((beat - goes) / strides, 0, 1)
    return 8 + strides * (t ^ 3 - t ^ 4 / 2) + max(beat - goes - strides, 0)
end
local round = stepsAt(16) * stepLength

local function lamp(x, shake)
    color(cyan)
    line {x - 0.025, ground, x - 0.02 + shake, 0.7}
    line {x + 0.025, ground, x + 0.02 + shake, 0.7}
    color(yellow)
    blob {x - 0.12 + shake, 0.7, x - 0.12 + shake, 0.7, x - 0.06 + shake, 0.84, x + 0.06 + shake, 0.84,
        x + 0.12 + shake, 0.7, x + 0.12 + shake, 0.7}
end
local function cone(x)
    color(orange)
    shape {x - 0.09, ground, x + 0.09, ground, x + 0.02, ground + 0.24, x - 0.02, ground + 0.24}
end
local function phone(x, y, degrees)
    push()
    move(x, y)
    turn(degrees)
    color(white)
    shape {-0.03, -0.055, 0.03, -0.055, 0.03, 0.055, -0.03, 0.055}
    pop()
end

return {beats = 16, framesPerBeat = framesPerBeat, draw = function(beat)
    local way = stepsAt(beat) * stepLength
    -- Draws what stands at a place of the street; the lamp's is 0.3 before him after eight steps.
    local function along(at, draw, ...)
        local x = (at - way + 1.2) % round - 1.2
        if x < 1.2 then draw(x, ...) end
    end
    local lampAt = 8 * stepLength + 0.3
    color(green)
    for i = 0, 11 do
        along(i * round / 12, function(x) line {x - 0.12, ground - 0.03, x + 0.12, ground - 0.03} end)
    end
    along(lampAt, lamp, beat > 8 and 0.03 * sin(12 * beat) * math.exp(-2 * (beat - 8)) or 0)
    along(lampAt - 2.6, cone)

    push()
    move(-0.05 - 0.16 * (ease(8, 8.4, beat) - ease(12.4, 14, beat)), 0)
    local j = frames[floor(beat * framesPerBeat + 0.5) + 1]
    local isLost = beat > 8.2 and beat < 11.9
    if isLost then
        local fall = min((beat - 8.2) / 0.6, 1)
        phone(0.24 + 0.1 * fall, lerp(0.1, ground + 0.03, fall * fall), -25 - 65 * fall)
    end
    figure.draw(j, {top = magenta, legs = azure, head = yellow, hair = wardrobe.short(orange), held = function()
        local x, y = figure.seen(j.handL, 0)
        if not isLost then phone(x + 0.02, y + 0.035, -25) end
    end})
    if beat > 8.2 and beat < 10.4 then
        local hx, hy = figure.seen(j.head, 0)
        color(yellow)
        for i = 0, 2 do
            local a = tau * (i / 3 + beat / 2)
            local x, y = hx + 0.22 * cos(a), hy + 0.17 + 0.05 * sin(a)
            line {x - 0.03, y, x + 0.03, y}
            line {x, y - 0.03, x, y + 0.03}
        end
    end
    pop()
end}
