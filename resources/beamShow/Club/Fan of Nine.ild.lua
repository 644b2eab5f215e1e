-- Nine beams from one foot open and close like a fan, and light runs along them, from one to the next.
local beams = require "beams"
local tones = {{blue, cyan}, {violet, pink}, {blue, lime}, {red, yellow}}

return {beats = 16, framesPerBeat = 15, beamPoints = 600, draw = function(beat)
    if beat >= 15.5 then return end
    local inBar, tone = beat % 4, beams.turn(tones, beat, 4)
    local open = beams.open(inBar) * (1 - 0.85 * ease(2.9, 3.9, inBar))
    local isDown = floor(beat / 4) % 2 == 1
    if isDown then scale(1, -1) end
    local lean = 0.12 * sin(tau * beat / 8)
    local function place(i, r)
        local a = lean + (i - 4) / 4 * 1.25 * open
        return 1.45 * r * sin(a) * 0.68, 1.6 * r * cos(a) - 0.85
    end
    for i = 0, 8 do
        -- Outwards from the middle one, half a beat each way.
        local way = beat * 2 % 1 - 0.07 * abs(i - 4)
        local x1, y1 = place(i, 0.12)
        local x2, y2 = place(i, 1)
        color(tone[1])
        if i % 2 == 0 then line {x1, y1, x2, y2} else line {x2, y2, x1, y1} end
        if way > 0 and way < 0.75 then
            local head = way / 0.7
            local hx, hy = place(i, clamp(head + 0.16, 0.12, 1))
            local tx, ty = place(i, clamp(head - 0.06, 0.12, 1))
            color(mix(tone[2], white, beams.pulse(beat)))
            line {tx, ty, hx, hy}
        end
    end
end}
