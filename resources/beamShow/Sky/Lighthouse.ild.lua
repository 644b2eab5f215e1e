-- One wide cone sweeps over the whole room, there and back in eight beats, and each ship that it finds flashes back.
local beams = require "beams"
local tones = {yellow, white, orange, white}
local Ships = {-0.58, -0.32, 0, 0.32, 0.58} -- each is found on a beat

-- Where the cone stands: at a ship on every beat, and on its way all the time.
local sweep = track {8, {0, Ships[1]}, {1, Ships[2]}, {2, Ships[3]}, {3, Ships[4]}, {4, Ships[5]}, {5, Ships[4]},
    {6, Ships[3]}, {7, Ships[2]}}

return {beats = 16, framesPerBeat = 15, beamPoints = 600, draw = function(beat)
    local x = sweep(beat)
    local tone = beams.turn(tones, beat, 4)
    color(mix(tone, white, beams.flash(beat)))
    circle(x, 0.1, 0.4 + 0.05 * beams.pulse(beat), 0.72 + 0.08 * beams.pulse(beat))
    -- The sea: a swell that rolls by.
    beams.fan(7, function(t) return 0.9 * t, -0.84 + 0.05 * sin(tau * (beat / 4 + t)) end,
        function() return blue end, function(t) return 0.1, 0.03 * cos(tau * (beat / 4 + t)) end)
    for i, place in ipairs(Ships) do
        local isFound = i == floor(abs((floor(beat) + 4) % 8 - 4)) + 1
        local glow = isFound and beams.pulse(beat, 0.35) or 0
        local y = -0.4 + 0.04 * sin(tau * (beat / 4 + place))
        color(mix(red, white, glow))
        if glow > 0.12 then
            local wide, high = 0.17 * glow, 0.45 * glow
            line {place - wide, y, place - 0.6 * wide, y - 0.07, place + 0.6 * wide, y - 0.07, place + wide, y,
                place, y, place, y + high, place + wide, y + 0.1 * high, place, y + 0.1 * high}
        else
            dot(place, y, 8)
        end
    end
end}
