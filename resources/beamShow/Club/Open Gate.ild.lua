-- Two walls of beams swing from the middle to the sides and shut again, and through the gap runs a chase, faster with
-- every bar.
local beams = require "beams"
local still = require "still"
local tones = {{red, yellow}, {violet, cyan}, {azure, lime}, {pink, white}}

return {beats = 16, framesPerBeat = 15, beamPoints = 600, draw = function(beat)
    if beat >= 15.5 then return end
    local bar, tone = floor(beat / 4), beams.turn(tones, beat, 4)
    local inBar = beat % 4
    local open = beams.throw(inBar * 0.6) * (1 - ease(3, 3.95, inBar))
    local hit = beams.pulse(beat)
    -- A wall is seen from the side once it is open, so it leans and shrinks.
    still.both(function()
        beams.fan(6, function(t) return lerp(0.05, 0.88 - 0.1 * abs(t), open), 0.78 * t end,
            function() return mix(tone[1], white, 0.8 * hit) end,
            function(t) return lerp(0.02, 0.09, open) + 0.05 * hit, 0.06 * open * t end)
    end)
    if open < 0.4 then return end
    -- From the depth towards us.
    local runs = bar < 2 and 1 or 2
    local way = beat * runs % 1
    for i = 0, 2 do
        local depth = (way + i / 3) % 1
        local reach = (0.08 + 0.42 * depth ^ 2) * open
        color(mix(tone[2], white, 1 - depth))
        line {-reach, -0.12 - 0.6 * depth ^ 2, reach, -0.12 - 0.6 * depth ^ 2}
    end
end}
