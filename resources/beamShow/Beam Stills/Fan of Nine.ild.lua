-- Nine beams over the room. Light jumps outwards through them, and on the bar the fan takes another bend.
local beams = require "beams"
local bends = {function(t) return 0 end, function(t) return 0.5 * t * t - 0.2 end, function(t) return 0.4 * t end,
    function(t) return 0.3 - 0.5 * t * t end}

return {beats = 16, framesPerBeat = 15, beamPoints = 600, draw = function(beat)
    local open = beams.open(beat % 4)
    local bend = beams.turn(bends, beat, 4)
    local lit, hit = floor(beat * 2) % 5, beams.pulse(beat * 2, 0.5)
    beams.fan(9, function(t) return 0.93 * t * open, 0.1 + bend(t) * open end,
        function(_, i) return abs(i - 4) == lit and mix(cyan, white, hit) or (i % 2 == 0 and blue or violet) end,
        function(_, i) return 0, abs(i - 4) == lit and 0.3 * hit or 0 end)
end}
