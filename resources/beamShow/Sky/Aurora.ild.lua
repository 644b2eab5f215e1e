-- Curtains of the northern lights: every beat sends a wave of light outwards through their folds, and every bar they
-- hang in another way.
local beams = require "beams"
local tones = {{green, cyan}, {cyan, violet}, {violet, pink}, {lime, azure}}
local folds = {
    function(t) return 0.1 + 0.2 * cos(4 * t) end,
    function(t) return 0.25 * sin(5 * t) end,
    function(t) return 0.35 - 0.6 * t * t end,
    function(t) return 0.6 * abs(t) - 0.25 end,
}

return {beats = 16, framesPerBeat = 15, beamPoints = 600, draw = function(beat)
    if beat >= 15.2 then return end
    local fold, tone = beams.turn(folds, beat, 4), beams.turn(tones, beat, 4)
    local open = beams.open(beat % 4)
    local function light(t)
        local age = beat % 1 - 0.45 * abs(t)
        return math.exp(-(age < 0 and age + 1 or age) / 0.28)
    end
    beams.fan(13, function(t) return 0.95 * t * open, fold(t) + 0.08 * sin(tau * beat / 4 + 3 * t) end,
        function(t) return mix(mix(tone[1], tone[2], abs(t)), white, 0.5 * light(t) ^ 4) end,
        function(t) return 0.03 * sin(tau * beat / 4), 0.08 + 0.32 * light(t) end)
end}
