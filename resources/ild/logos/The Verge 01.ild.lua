-- A ball rolls to the very edge, looks down, and rolls back.
local still = require "still"

local roll = track {6, {0, -0.74}, {1.9, 0.2}, {2.6, 0.33}, {3.2, 0.27}, {3.8, 0.33}, {4.4, 0.2}}

return {beats = 6, framesPerBeat = 75, draw = function(beat)
    local x = roll(beat)
    local radius = 0.16
    -- The sun behind the edge.
    color(orange)
    local sun = 0.3 * ease(0.5, 2, beat) - 0.3 * ease(4.8, 6, beat)
    if sun > 0.02 then
        curve(still.arc(0.62, 0.2, sun, sun, -60, 200))
    end

    color(violet)
    line {-0.9, -0.05, 0.34, -0.05, 0.22, -0.42, 0.3, -0.5}
    color(magenta)
    for i = 0, 2 do
        local t = (beat / 2 + i / 3) % 1
        local y = -0.12 - 0.34 * t
        line {0.46 + 0.06 * i, y, 0.46 + 0.06 * i, y - 0.07 * (1 - t)}
    end

    push()
    move(x, radius - 0.05)
    turn(-math.deg((x + 0.9) / radius))
    color(cyan)
    ball(0, 0, radius)
    color(white)
    still.around(0, 0, 3, function() line {0, 0.03, 0, 0.12} end)
    pop()

    local rise = ease(1.4, 2.1, beat) - ease(5.2, 5.9, beat)
    if rise > 0.01 then
        push()
        move(0, -0.84)
        scale(1, rise)
        color(pink)
        still.write("THE", -0.5, 0, 0.19)
        still.write("VERGE", 0.24, 0, 0.19)
        pop()
    end
end}
