-- A gate of light: the bar throws its wings open, and beat by beat they shut until a single beam is left.
local beams = require "beams"
local still = require "still"
local tones = {{red, orange}, {violet, cyan}}

return {beats = 8, framesPerBeat = 15, beamPoints = 600, draw = function(beat)
    local step = 3 - floor(beat) % 4
    local tone = beams.turn(tones, beat, 4)
    local wide = 0.15 + 0.22 * (step + 0.4 * beams.pulse(beat))
    still.both(function()
        color(mix(tone[1], white, beams.flash(beat)))
        line {wide + 0.1, -0.6, wide, 0.6}
        -- What it has let through.
        for i = 1, step do
            color(tone[2])
            dot(wide - 0.2 * i, 0.12 * i * (beat < 4 and 1 or -1), 10)
        end
    end)
    if step == 0 then
        color(white)
        dot(0, 0, 12)
    end
end}
