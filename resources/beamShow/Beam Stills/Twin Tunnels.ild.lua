-- Two tunnels side by side burst open on the bar. Then one breathes in while the other breathes out, and before the next
-- bar one has swallowed the other.
local beams = require "beams"

return {beats = 8, framesPerBeat = 15, beamPoints = 600, draw = function(beat)
    local step, hit, flash = floor(beat) % 4, beams.pulse(beat, 0.3), beams.flash(beat)
    local left, right = beams.turn({lime, pink}, beat, 4), beams.turn({azure, orange}, beat, 4)
    if step == 3 then
        local reach = beams.open(beat % 1)
        color(mix(left, white, flash))
        circle(0, 0, 0.95 * reach, 0.75 * reach)
        color(mix(right, white, flash))
        circle(0, 0, 0.5 * (1.4 - reach))
        return
    end
    for side = -1, 1, 2 do
        local isLoud = step == 0 or (step == 1) == (side < 0)
        color(mix(side < 0 and left or right, white, isLoud and flash or 0))
        circle(side * 0.5, 0, isLoud and 0.28 + 0.17 * hit or 0.12)
        if not isLoud then dot(side * 0.5, 0, 14) end
    end
end}
