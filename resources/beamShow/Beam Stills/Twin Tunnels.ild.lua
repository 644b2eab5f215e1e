-- Two tunnels side by side: one bursts open while the other holds its breath, in turn; on the bar both swallow each
-- other.
local beams = require "beams"

return {beats = 8, framesPerBeat = 15, beamPoints = 600, draw = function(beat)
    local step, hit = floor(beat) % 4, beams.pulse(beat, 0.3)
    if step == 0 then
        local reach = beams.open(beat % 1)
        color(mix(beat < 4 and lime or pink, white, beams.flash(beat)))
        circle(0, 0, 0.9 * reach, 0.7 * reach)
        color(mix(beat < 4 and azure or orange, white, beams.flash(beat)))
        circle(0, 0, 0.45 * (1.4 - reach), 0.35 * (1.4 - reach))
        return
    end
    for side = -1, 1, 2 do
        local isLoud = (step % 2 == 0) == (side < 0)
        color(mix(side < 0 and lime or azure, white, isLoud and beams.flash(beat) or 0))
        circle(side * 0.5, 0, isLoud and 0.28 + 0.17 * hit or 0.12)
        if not isLoud then dot(side * 0.5, 0, 14) end
    end
end}
