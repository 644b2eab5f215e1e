-- A zip of light is ripped open, its teeth change sides on the beat, and the slider closes it tooth by tooth: from the
-- left, then from both ends.
local beams = require "beams"
local Teeth = 12

return {beats = 16, framesPerBeat = 15, beamPoints = 600, draw = function(beat)
    if beat >= 15 then return end
    local t, fromBothEnds = beat % 8, beat >= 8
    local hit = beams.pulse(beat, 0.2)
    local shut = min(floor(max(t - 1, 0) * (fromBothEnds and 1 or 2)), fromBothEnds and Teeth / 2 or Teeth)

    -- What is closed is one sheet, with the slider at its end.
    for side = -1, fromBothEnds and 1 or -1, 2 do
        if shut > 0 then
            local slider = side * (0.95 - 1.9 * shut / Teeth)
            color(fromBothEnds and orange or azure)
            line {side * 0.95, 0, slider, 0}
            color(white)
            dot(slider, 0, 10)
        end
    end
    local last = fromBothEnds and Teeth - 1 - shut or Teeth - 1
    for i = shut, last do
        local side = (i + floor(t)) % 2 * 2 - 1
        local x, y = 1.9 * (i + 0.5) / Teeth - 0.95, 0.5 * beams.open(t)
        color(side < 0 and lime or magenta)
        line {x, side * (y - 0.12 - 0.2 * hit), x, side * (y + 0.12 + 0.1 * hit)}
    end
    if t < 0.4 then
        color(fromBothEnds and yellow or white)
        line {-0.95, 0, 0.95, 0}
    end
end}
