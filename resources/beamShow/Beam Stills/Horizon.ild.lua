-- One sheet over all heads. The beat throws it up into mountains, fewer and higher ones with each beat of the bar, and it
-- falls flat again; every second bar lies on a lake that mirrors them.
local beams = require "beams"
local tones = {{green, cyan}, {cyan, violet}, {orange, pink}, {azure, lime}}

return {beats = 16, framesPerBeat = 15, beamPoints = 600, draw = function(beat)
    local step, hit = floor(beat) % 4, beams.pulse(beat, 0.35)
    local tone = beams.turn(tones, beat, 4)
    local peaks = 4 - step
    local high = (0.5 + 0.08 * step) * hit
    for side = 1, beat % 8 < 4 and 1 or -1, -2 do
        local points = {}
        for i = 0, 2 * peaks do
            points[#points + 1] = 0.93 * (i / peaks - 1)
            points[#points + 1] = side * (i % 2 * high + 0.03)
        end
        color(side > 0 and tone[1] or tone[2], -0.9, 0, side > 0 and tone[2] or tone[1], 0.9, 0)
        line(points)
    end
    -- A beam stands on each summit.
    beams.fan(peaks, function(t) return peaks > 1 and 0.93 * t * (1 - 1 / peaks) or 0, high + 0.15 end,
        function() return white end)
end}
