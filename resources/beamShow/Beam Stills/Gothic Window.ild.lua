-- A window of light on the bar; then beams climb its arch from both feet, a pair with each half beat.
local beams = require "beams"
local still = require "still"

return {beats = 8, framesPerBeat = 15, beamPoints = 600, draw = function(beat)
    local bar, age = beat % 4, beat % 1
    local tone = beat < 4 and magenta or azure
    if bar < 1 then
        -- The panes.
        local flash = beams.flash(beat)
        color(mix(tone, white, flash))
        curve(still.arc(0, -0.45, 0.85, 1.3, 0, 180))
        color(mix(yellow, white, flash))
        curve(still.arc(0, -0.45, 0.45 - 0.1 * age, 0.75 - 0.15 * age, 0, 180))
        line {0, -0.45, 0, 0.85}
        return
    end
    local reached = floor((bar - 1) * 2)
    still.both(function()
        for i = 0, reached do
            local a = math.rad(90 * i / 6)
            color(i == reached and white or tone)
            dot(0.85 * cos(a), -0.45 + 1.3 * sin(a), i == reached and 14 or 9)
        end
        color(yellow)
        local a = math.rad(90 - 15 * reached)
        dot(0.45 * cos(a), -0.45 + 0.75 * sin(a), 12)
    end)
end}
