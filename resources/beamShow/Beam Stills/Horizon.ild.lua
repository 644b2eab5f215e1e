-- One sheet over all heads. The beat splits it, and the halves fall together again; on the bar it tips over.
local beams = require "beams"
local tips = {0, 12, 0, -12}

return {beats = 16, framesPerBeat = 15, beamPoints = 600, draw = function(beat)
    local hit, step = beams.pulse(beat, 0.4), 3 - floor(beat) % 4
    turn(beams.turn(tips, beat, 4) * beams.open(beat % 4))
    local gap = (0.1 + 0.12 * step) * hit
    for side = -1, 1, 2 do
        color(side < 0 and green or cyan, -0.9, 0, side < 0 and cyan or violet, 0.9, 0)
        line {-0.92, side * gap, 0.92, side * gap}
    end
    -- Beams ride on the edge, one less with each beat.
    beams.fan(2 + step, function(t) return 0.85 * t, 0 end, function() return white end,
        function() return 0, 0.5 * gap end)
end}
