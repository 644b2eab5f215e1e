local still = require "still"

-- Waves around the centre, each a little behind the last one, between two radii.
local function weave(inner, outer, waves, lines, bend)
    for i = 0, lines - 1 do
        local points = {}
        local steps = waves * 12
        for step = 0, steps - 1 do
            local a = tau * step / steps
            local wave = sin(waves * a + tau * i / lines) + bend * sin(2 * waves * a + tau * i / lines)
            local r = lerp(inner, outer, 0.5 + 0.5 * wave / (1 + bend * 0.75))
            points[#points + 1] = r * sin(a)
            points[#points + 1] = r * cos(a)
        end
        loop(points)
    end
end

return still.picture(function()
    circle(0, 0, 0.98)
    weave(0.74, 0.95, 20, 4, 0)
    weave(0.4, 0.74, 10, 6, 0.3)
    weave(0.12, 0.4, 10, 4, 0)
    circle(0, 0, 0.1)
end)
