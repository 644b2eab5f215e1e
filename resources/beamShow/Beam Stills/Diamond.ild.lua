-- Four beams about a fifth. They turn by jumps, an eighth with each beat, and on the bar sheets join them.
local beams = require "beams"
local still = require "still"

return {beats = 8, framesPerBeat = 15, beamPoints = 600, draw = function(beat)
    local bar, hit = beat % 4, beams.pulse(beat, 0.25)
    local tone = beat < 4 and azure or lime
    local reach = 0.55 + 0.35 * hit
    if bar < 1 then
        color(mix(tone, white, beams.flash(beat)))
        ring(still.star(0, 0, 4, 0.95 * beams.open(bar)))
        reach = 0.35 * beams.open(bar)
    end
    turn(45 * floor(bar))
    still.around(0, 0, 4, function()
        color(tone)
        dot(0, reach, 14)
        if bar >= 2 then
            color(pink)
            line {0, reach - 0.3, 0, reach - 0.1}
        end
    end)
    if bar < 2 then
        color(pink)
        dot(0, 0, 18)
    end
end}
