-- Drops land on the beat, in pairs, and rings run over the floor. It rains harder, it thunders; after a dark beat comes
-- the lightning.
local beams = require "beams"
local columns = {0.25, 0.7, 0.45, 0.1, 0.6, 0.3, 0.8, 0.5}
local Floor = -0.5

-- Both drops of a pair, `age` beats after they have landed; before that they fall.
local function pair(x, age, tone)
    for side = -1, 1, 2 do
        if age < 0 then
            local y = lerp(Floor, 0.95, age * age)
            color(mix(tone, white, 0.3))
            line {side * x, y, side * x, min(y + 0.15 + 0.35 * (1 + age), 0.97)}
        elseif age < 0.7 then
            local way = beams.throw(age * 0.6)
            color(mix(white, tone, 0.5 + 3 * age))
            circle(side * x, Floor, 0.08 + 0.27 * way, 0.03 + 0.12 * way)
        end
    end
end

local function lightning(age, x, side)
    if age < 0 or age > 0.45 or age % 0.2 > 0.13 then return end
    color(white)
    line {x + side * 0.25, 0.95, x - side * 0.12, 0.3, x + side * 0.14, 0.36, x - side * 0.2, Floor}
end

return {beats = 16, framesPerBeat = 15, beamPoints = 600, draw = function(beat)
    if beat >= 15 then return end
    local step = beat < 8 and 1 or 0.5
    local tone = beams.turn({azure, cyan, violet, azure}, beat, 4)
    for k = floor(beat / step), floor(beat / step) + 1 do
        local landing = k * step
        if landing < 15 and landing > 0 then
            local age = max((beat - landing) / step, -1)
            pair(columns[k % 8 + 1], age, tone)
            if landing >= 4 then pair(columns[(k + 4) % 8 + 1], age, tone) end
        end
    end
    for _, strike in ipairs {0, 8, 12, 14} do
        if strike == 8 then
            lightning(beat - strike, 0, 1)
        else
            lightning(beat - strike, 0.5, 1)
            lightning(beat - strike, -0.5, -1)
        end
    end
    -- Thunder rolls over the floor.
    if beat < 1 then
        color(mix(violet, white, beams.pulse(beat)))
        line {-0.95 * beams.throw(beat), Floor, 0.95 * beams.throw(beat), Floor}
    end
end}
