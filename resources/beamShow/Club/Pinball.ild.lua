-- Two balls hit the walls on every beat, later four, and the walls light up. Then the table goes dark, and they start anew.
local beams = require "beams"
local Wide, High = 0.9, 0.65

-- Where the first ball hits, beat by beat; the others mirror it.
local hits = {{0, 0}, {0.9, 0.3}, {0.1, 0.65}, {-0.9, -0.2}, {-0.3, -0.65}, {0.9, 0.1}, {0, 0.65}, {-0.9, 0.3},
    {0.2, -0.65}, {0.9, 0.4}, {-0.2, 0.65}, {-0.9, -0.4}, {0.4, -0.65}, {0.9, 0}, {0.4, 0.65}, {0, 0}}
local balls = {{1, 1, yellow}, {-1, -1, pink}, {-1, 1, cyan}, {1, -1, lime}}

return {beats = 16, framesPerBeat = 15, beamPoints = 600, draw = function(beat)
    if beat >= 15 then return end
    local i, age = floor(beat), beat % 1
    local from, to = hits[i + 1], hits[i + 2]
    local x, y = lerp(from[1], to[1], age), lerp(from[2], to[2], age)
    local tail = max(age - 0.22, 0)
    local hit = beams.pulse(beat, 0.2)
    for k = 1, beat < 8 and 2 or 4 do
        local sx, sy, tone = table.unpack(balls[k])
        color(tone)
        if age > 0.05 then line {sx * lerp(from[1], to[1], tail), sy * lerp(from[2], to[2], tail), sx * x, sy * y} end
        dot(sx * x, sy * y, 12)
        if hit > 0.2 and i > 0 then
            color(mix(tone, white, 0.5 * hit))
            local reach = 0.1 + 0.3 * hit
            if abs(from[1]) == Wide then
                line {sx * Wide, sy * from[2] - reach, sx * Wide, sy * from[2] + reach}
            else
                line {sx * from[1] - reach, sy * High, sx * from[1] + reach, sy * High}
            end
        end
    end
    -- The bumper in the middle answers to each bar.
    local bump = math.exp(-(beat % 4) / 0.5)
    if bump > 0.1 then
        color(mix(red, white, beams.flash(beat)))
        circle(0, 0, 0.12 + 0.4 * (1 - bump))
    end
end}
