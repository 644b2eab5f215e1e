-- A row of beams for keys, played with two hands from the middle outwards; a run over all of them, a rest, a chord.
local beams = require "beams"

-- {beat, distance from the middle key, ...}; what is struck sounds on both sides.
local melody = {{0, 0, 2, 4}, {1, 1}, {1.5, 2}, {2, 3}, {3, 1}, {3.5, 0}, {4, 1, 3}, {5, 2}, {5.5, 3}, {6, 4}, {7, 2}, {7.5, 1},
    {8, 0, 2, 4}, {9, 3}, {9.5, 2}, {10, 1}, {10.5, 2}, {11, 3}, {11.5, 4}, {12, 0}, {12.4, 1}, {12.8, 2}, {13.2, 3}, {13.6, 4},
    {14, 0, 1, 2, 3, 4}}
local rows = {function(t) return 0 end, function(t) return 0.35 * abs(t) - 0.15 end,
    function(t) return 0.2 - 0.35 * abs(t) end, function(t) return 0.3 * t * t end}

return {beats = 16, framesPerBeat = 15, beamPoints = 600, draw = function(beat)
    if beat >= 15 then return end
    local row = beams.turn(rows, beat, 4)
    local ringing = {}
    for _, chord in ipairs(melody) do
        local age = beat - chord[1]
        for i = 2, #chord do
            if age > -1e-6 and age < 1.2 then ringing[chord[i]] = math.exp(-2.5 * age) end
        end
    end
    beams.fan(9, function(t, i)
        local loud = ringing[abs(i - 4)] or 0
        return 0.92 * t, 0.3 + row(t) - 0.45 * loud
    end, function(_, i)
        local loud = ringing[abs(i - 4)] or 0
        return loud > 0.06 and mix(hue(0.5 + 0.1 * abs(i - 4)), white, loud * beams.flash(beat)) or blue
    end, function(_, i) return 0, 0.45 * (ringing[abs(i - 4)] or 0) end)
end}
