-- Every beat the tunnel throws another ring over the heads, and every bar its walls have another shape. It goes dark, and
-- opens with three rings at once.
local beams = require "beams"
local still = require "still"
local shapes = {{0, lime, azure}, {4, magenta, orange}, {3, cyan, violet}, {6, yellow, pink}}

local function wall(shape, size, turned)
    push()
    turn(turned)
    if shape[1] == 0 then circle(0, 0, size) else ring(still.star(0, 0, shape[1], size)) end
    pop()
end

return {beats = 16, framesPerBeat = 15, beamPoints = 600, draw = function(beat)
    if beat >= 15 then return end
    for born = floor(beat) - 1, floor(beat) do
        local age = beat - born
        local size = 0.07 + 0.9 * (age / 2) ^ 1.7
        if born >= 0 then
            local shape = beams.turn(shapes, born, 4)
            color(mix(mix(shape[2], shape[3], age / 2), white, 0.6 * math.exp(-age / 0.15)))
            wall(shape, size, 45 * born + 20 * age)
        end
    end
    local shape = beams.turn(shapes, beat, 4)
    local hit = beams.pulse(beat % 4, 0.3) * (beat % 4 < 1 and 1 or 0)
    if hit > 0.1 then
        color(mix(shape[3], white, beams.flash(beat)))
        wall(shape, 0.95 - 0.5 * hit, 0)
    end
    -- Beams along its walls jump on by an eighth of a turn.
    still.around(0, 0, 4, function()
        color(shape[3])
        turn(45 * floor(beat))
        dot(0, 0.75 - 0.12 * (1 - beams.pulse(beat)), 10)
    end)
end}
