-- A sea turtle rows through a shoal that makes way for it.
local scenery = require "scenery"

return {beats = 4, framesPerBeat = 24, draw = function(beat)
    local a = tau * beat / 4
    -- A quick stroke down, a slow way back.
    local stroke = sin(a + 0.55 * sin(a))
    color(yellow)
    for i = 0, 3 do
        local t = (beat / 4 + i / 4) % 1
        local row = i % 2 == 0 and 1 or -1
        local x = 1.15 - 2.3 * t
        local near = math.exp(-(x * x) / 0.14)
        scenery.fish(x, row * (0.5 + 0.26 * near), 0.13, -1, beat * 2 + i * 0.3)
    end
    push()
    move(0.02 * cos(a), 0.02 * stroke)
    turn(4 * sin(a + 1))
    for _, side in ipairs {-1, 1} do
        color(lime)
        push()
        scale(1, side)
        push()
        move(0.2, 0.2)
        turn(28 * stroke + 8)
        blob {-0.04, 0, 0.06, 0.16, -0.08, 0.4, -0.28, 0.52, -0.28, 0.52, -0.2, 0.3, -0.14, 0.05}
        pop()
        push()
        move(-0.34, 0.16)
        turn(-16 * stroke + 10)
        blob {0.02, 0, -0.06, 0.12, -0.2, 0.17, -0.2, 0.17, -0.14, 0.02}
        pop()
        pop()
    end
    color(lime)
    blob {0.33, -0.07, 0.46, -0.1, 0.58, -0.05, 0.62, 0, 0.58, 0.05, 0.46, 0.1, 0.33, 0.07}
    dot(0.53, 0.045, 4)
    dot(0.53, -0.045, 4)
    color(green)
    blob {0.37, 0, 0.28, 0.2, 0.03, 0.28, -0.25, 0.2, -0.45, 0.03, -0.45, 0.03, -0.45, -0.03, -0.45, -0.03, -0.25,
        -0.2, 0.03, -0.28, 0.28, -0.2}
    color(cyan)
    ring {0.16, 0, 0.08, 0.12, -0.08, 0.12, -0.16, 0, -0.08, -0.12, 0.08, -0.12}
    for _, p in ipairs {{0.16, 0, 0.34, 0}, {0.08, 0.12, 0.15, 0.25}, {-0.08, 0.12, -0.14, 0.24}, {-0.16, 0, -0.4, 0},
        {-0.08, -0.12, -0.14, -0.24}, {0.08, -0.12, 0.15, -0.25}} do
        line(p)
    end
    pop()
end}
