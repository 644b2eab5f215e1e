-- A plug finds its socket, and the current writes the name.
local still = require "still"

return {beats = 6, framesPerBeat = 75, draw = function(beat)
    local plugged = ease(0.6, 1.5, beat) - ease(5, 5.7, beat)
    local gap = 0.42 * (1 - plugged)
    local isLive = plugged > 0.99
    local sway = 0.12 * sin(tau * beat / 3)

    push()
    move(0, 0.3)
    color(cyan)
    shape {0.06, -0.2, 0.34, -0.2, 0.34, 0.2, 0.06, 0.2}
    curve {0.34, 0, 0.52, 0, 0.68, -0.14 + sway, 0.84, 0.06, 1, 0}
    color(white)
    for _, y in ipairs {-0.09, 0.09} do line {-0.04 - gap, y, 0.06 - gap, y} end
    color(magenta)
    blob {-0.04 - gap, -0.18, -0.04 - gap, -0.18, -0.04 - gap, 0.18, -0.04 - gap, 0.18, -0.24 - gap, 0.14, -0.34 - gap,
        0.04, -0.34 - gap, -0.04, -0.24 - gap, -0.14}
    local back = -0.34 - gap
    curve {back, 0, lerp(back, -1, 0.25), 0, lerp(back, -1, 0.5), 0.14 - sway, lerp(back, -1, 0.8), -0.06, -1, 0}
    if isLive then
        local t = beat * 1.5 % 1
        color(yellow)
        for _, angle in ipairs {-32, 0, 32, 148, 180, 212} do
            push()
            turn(angle)
            line {0, 0.26 + 0.1 * t, 0, 0.32 + 0.16 * t}
            pop()
        end
    end
    pop()

    if plugged > 0.9 then
        local flicker = beat < 1.9 and floor(beat * 25) % 3 == 0
        color(flicker and blue or yellow)
        still.write("WIRED", 0, -0.56, 0.34)
    end
end}
