-- A great bird beats its wings with the music; on the bar it spreads every feather.
local beams = require "beams"
local still = require "still"
local tones = {{cyan, magenta}, {azure, cyan}, {orange, pink}, {white, azure}}

return {beats = 16, framesPerBeat = 15, beamPoints = 600, draw = function(beat)
    if beat >= 15.2 then return end
    local bar, age = beat % 4, beat % 1
    local tone = beams.turn(tones, beat, 4)
    -- Down on the beat, and slowly up again.
    local lift = age < 0.25 and 1 - 2 * ease(0, 0.25, age) or 2 * ease(0.25, 1, age) - 1
    local y = 0.05 - 0.1 * lift
    local flash = beams.flash(beat)
    still.both(function()
        if bar < 1 then
            local open = beams.open(bar)
            for i = 0, 5 do
                local a = math.rad(-50 + (20 + 3 * i) * i * open * 0.72)
                color(mix(tone[1], tone[2], i / 5), 0, 0, mix(tone[1], white, flash), 0.9, 0)
                line {0.12 + 0.2 * cos(a), 0.2 * sin(a), 0.12 + 0.8 * cos(a), 0.8 * sin(a)}
            end
            return
        end
        color(tone[1], 0, 0, mix(tone[2], white, flash), 0.9, 0)
        curve {0.05, y, 0.35, y + 0.14 + 0.12 * lift, 0.65, y + 0.12 + 0.34 * lift, 0.93, y + 0.5 * lift}
        -- The tips of the feathers.
        beams.fan(4, function(t) return 0.6 + 0.3 * t, y - 0.2 + 0.06 * t + (0.25 + 0.12 * t) * lift end,
            function() return mix(tone[2], white, flash) end)
    end)
    color(white)
    dot(0, bar < 1 and 0 or y, 12)
end}
