-- He sees the message. He doesn't see the lamp.
local figure, wardrobe = require "figure", require "wardrobe"

local reading = {armL = {22, 90, 104, 90}, nod = 30}
local walk = figure.move(1, {
    {0, legR = {25, 90, 18, 90}, legL = {18, -90, 32, -90}, armR = {20, -90, 12, -60}},
    {0.5, legR = {3, 90, 5, -90}, legL = {20, 90, 44, -90}, armR = {4, 0, 14, 90}},
    {1, legL = {25, 90, 18, 90}, legR = {18, -90, 32, -90}, armR = {22, 90, 40, 90}},
    {1.5, legL = {3, 90, 5, -90}, legR = {20, 90, 44, -90}, armR = {4, 0, 14, 90}},
}, {facing = 68, base = reading})
local hit = figure.move(16, {
    {0, armL = {22, 90, 104, 90}, nod = 30}, {8.1, legR = {16, 90, 8, 90}, legL = {14, -90, 20, -90}, nod = 20,
        armL = {22, 90, 104, 90}},
    {8.6, legR = {24, 90, 16, 90}, legL = {24, -90, 34, -90}, bow = -24, nod = -24, armL = {80, 60, 110, 70},
        armR = {80, 30, 110, 70}},
    {9.6, legR = {10, 40, 16, -80}, legL = {10, 40, 16, -80}, bow = 6, armL = {70, 50, 165, 90}, armR = {20, 0, 30,
        60}, cock = 14},
    {11, legR = {10, 40, 16, -80}, legL = {10, 40, 16, -80}, bow = 4, armL = {72, 50, 165, 90}, armR = {20, 0, 30,
        60}, cock = -14},
}, {facing = 68, base = reading})
-- He stands from the blow until he goes on.
local function isHurt(beat) return ease(7.8, 8.2, beat) - ease(11.6, 12.6, beat) end
local frames = figure.perform(figure.blend(function(beat) return walk(beat % 2) end, hit, isHurt), 16, 5, nil, -0.86,
    true)

return {beats = 16, framesPerBeat = 5, draw = function(beat)
    -- The street moves only while he does.
    local way = beat < 8 and beat or beat < 12 and 8 or beat - 4
    color(azure)
    line {-1, -0.88, 1, -0.88}
    local function lamp(x)
        if abs(x) > 1.2 then return end
        color(cyan)
        line {x - 0.03, -0.88, x - 0.02, 0.7}
        line {x + 0.03, -0.88, x + 0.02, 0.7}
        color(yellow)
        blob {x - 0.12, 0.7, x - 0.12, 0.7, x - 0.06, 0.84, x + 0.06, 0.84, x + 0.12, 0.7, x + 0.12, 0.7}
    end
    local bump = beat > 8 and 0.02 * sin(12 * beat) * math.exp(-2 * (beat - 8)) or 0
    for i = 0, 1 do lamp(0.28 + 0.28 * (8 - way + 12 * i) + bump) end

    push()
    move(-0.08 - 0.16 * (ease(8, 8.5, beat) - ease(12, 14, beat)), 0)
    local j = frames[floor(beat * 5 + 0.5) + 1]
    figure.draw(j, {top = magenta, legs = azure, head = yellow, hat = wardrobe.cap(lime), held = function()
        if beat > 8.3 and beat < 12 then return end
        local x, y = figure.seen(j.handL, 0)
        color(white)
        push()
        move(x + 0.02, y + 0.035)
        turn(-25)
        shape {-0.03, -0.05, 0.03, -0.05, 0.03, 0.06, -0.03, 0.06}
        pop()
    end})
    -- Stars circle his head; the phone lies on the ground.
    if beat > 8.3 and beat < 12 then
        local hx, hy = figure.seen(j.head, 0)
        color(yellow)
        for i = 0, 2 do
            local a = tau * (i / 3 + beat / 2)
            local x, y = hx + 0.2 * cos(a), hy + 0.15 + 0.05 * sin(a)
            line {x - 0.03, y, x + 0.03, y}
            line {x, y - 0.03, x, y + 0.03}
        end
        color(white)
        local fall = min((beat - 8.3) / 0.6, 1)
        local x, y = 0.18 + 0.12 * fall, lerp(0.1, -0.84, fall * fall)
        shape {x - 0.06, y - 0.03, x + 0.05, y - 0.03, x + 0.05, y + 0.03, x - 0.06, y + 0.03}
    end
    pop()
end}
