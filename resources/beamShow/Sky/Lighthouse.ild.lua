-- A cone of light jumps over a dark sea from beat to beat, and whom it finds answers from the other side. On the bar it
-- opens over everything.
local beams = require "beams"
local tones = {yellow, lime, orange, yellow}
local places = {0, -0.7, 0.7, 0, 0, 0.7, -0.7, 0.35, 0, -0.35, 0.35, -0.7, 0, 0.7, -0.7}

return {beats = 16, framesPerBeat = 15, beamPoints = 600, draw = function(beat)
    if beat >= 15 then return end
    local i, age, hit, tone = floor(beat), beat % 1, beams.pulse(beat), beams.turn(tones, beat, 4)
    if i % 4 == 0 then
        local reach = 0.9 * beams.open(age)
        color(mix(tone, white, beams.flash(beat)))
        circle(0, 0.1, reach, 0.75 * reach)
        beams.fan(8, function(t, k)
            local a = tau * (k + 0.5) / 8
            return 0.6 * reach * cos(a), 0.1 + 0.45 * reach * sin(a)
        end, function() return mix(red, tone, 0.4 + hit) end)
        return
    end
    local x = places[i + 1]
    color(mix(tone, white, beams.flash(beat)))
    circle(x, 0.25, 0.12 + 0.12 * hit, 0.18 + 0.18 * hit)
    dot(x, 0.25, 12)
    -- The sea: a swell that runs away from the light.
    beams.fan(6, function(t) return 0.92 * t, -0.45 + 0.07 * sin(tau * (beat / 2 - abs(0.9 * t - x))) end,
        function() return blue end, function() return 0.09, 0 end)
    -- Ships flash back, twice before the next beat.
    if age >= 0.5 and age % 0.25 < 0.14 then
        beams.fan(3, function(t) return -x + 0.12 * t, -0.2 + 0.1 * (1 - abs(t)) end, function() return red end)
    end
end}
