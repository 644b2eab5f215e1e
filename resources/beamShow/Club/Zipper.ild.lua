-- A zip is ripped open, its teeth change sides on the beat, and it closes tooth by tooth: from the left, then from both
-- ends.
local beams = require "beams"

return {beats = 16, framesPerBeat = 15, beamPoints = 600, draw = function(beat)
    if beat >= 15 then return end
    local t, fromBothEnds = beat % 8, beat >= 8
    local hit = beams.pulse(beat, 0.2)
    local shut = floor(max(t - 1, 0) * 2)
    if fromBothEnds then shut = 2 * floor(max(t - 1, 0)) + (t >= 6.5 and 2 or 0) end
    local function isShut(i) return (fromBothEnds and 2 * min(i, 11 - i) or i) < shut end

    beams.fan(12, function(x, i)
        local side = (i + floor(t)) % 2 * 2 - 1
        return 0.9 * x, side * (isShut(i) and 0.05 or 0.5 * beams.open(t) + 0.12 * hit)
    end, function(_, i)
        if isShut(i) then return isShut(i + 1) and isShut(i - 1) and (fromBothEnds and orange or azure) or white end
        return (i + floor(t)) % 2 == 0 and lime or magenta
    end, function(_, i) return 0, isShut(i) and 0.03 or 0.05 + 0.16 * hit end)
    if t < 0.4 then
        color(fromBothEnds and yellow or white)
        line {-0.95, 0, 0.95, 0}
    end
end}
