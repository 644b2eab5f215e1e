-- Somebody from far away borrows a cow, has a look at it and puts it back.
local scenery = require "scenery"

local path = track {16, {0, -1.6, 0.62}, {2, 0.02, 0.56}, {2.6, 0, 0.52}, {13, 0, 0.52}, {14.6, 1.6, 0.75}, {15.9,
    1.7, 0.8}}

local function cow(x, y, tilt, kick)
    push()
    move(x, y)
    turn(tilt)
    scale(1.15)
    color(white)
    for i, leg in ipairs {-0.17, -0.09, 0.1, 0.18} do
        local swing = 0.06 * kick * sin(i * 2.1 + kick * 9)
        body({leg, -0.05, 0.026, leg + swing, -0.19, 0.018}, 0.005)
    end
    curve {-0.21, 0.06, -0.28, 0.02 + 0.05 * kick, -0.27, -0.09 + 0.12 * kick}
    body({-0.14, 0.02, 0.085, 0.14, 0.03, 0.08, 0.15, 0.06, 0.06, 0.25, 0.1, 0.05, 0.25, 0.1, 0.05, 0.31, 0.055,
        0.036}, 0.02)
    color(pink)
    blob {-0.1, 0.07, 0, 0.075, 0.01, 0, -0.06, -0.03, -0.12, 0.02}
    color(yellow)
    curve {0.2, 0.145, 0.18, 0.2, 0.21, 0.22}
    curve {0.26, 0.15, 0.29, 0.2, 0.27, 0.23}
    pop()
end

return {beats = 16, framesPerBeat = 15, draw = function(beat)
    local x, y = path(beat)
    local isLit = beat > 3 and beat < 12.6
    local lifted = ease(3.6, 6.6, beat) - ease(8.8, 12, beat)
    color(white)
    for i, star in ipairs {{-0.8, 0.85}, {0.75, 0.9}, {-0.55, 0.25}, {0.8, 0.3}} do
        scenery.star(star[1], star[2], 0.02 + 0.014 * sin(tau * beat / 4 + i * 2))
    end
    color(green)
    curve {-1, -0.74, -0.5, -0.66, 0, -0.7, 0.5, -0.66, 1, -0.74}

    if isLit then
        local open = ease(3, 3.5, beat) - ease(12.2, 12.6, beat)
        color(lime)
        local wide = 0.34 * open
        line {x - 0.11, y - 0.1, x - 0.11 - wide, y - 0.1 - 1.1 * open}
        line {x + 0.11, y - 0.1, x + 0.11 + wide, y - 0.1 - 1.1 * open}
        -- Rings run up while it pulls, down while it lets go.
        for i = 0, 2 do
            local t = (i / 3 + (beat < 7.7 and -1 or 1) * beat * 0.5) % 1
            local r = (0.11 + wide * t) * open
            curve {x - r, y - 0.1 - 1.1 * t * open, x, y - 0.14 - 1.1 * t * open, x + r, y - 0.1 - 1.1 * t * open}
        end
    end
    -- At the top it floats before the window while they look.
    local kick = lifted * (1 + 0.3 * sin(beat))
    cow(0.02 * sin(beat * 2) * lifted, lerp(-0.47, 0.16, lifted), 26 * sin(tau * beat / 4) * lifted, kick)

    push()
    move(x, y + 0.02 * sin(tau * beat / 2))
    turn(clamp(-(path(beat + 0.2) - x) * 40, -20, 20))
    color(cyan)
    blob {-0.17, 0.06, -0.17, 0.06, -0.13, 0.19, 0, 0.25, 0.13, 0.19, 0.17, 0.06, 0.17, 0.06}
    color(green)
    for i, side in ipairs {-1, 1} do
        local look = lifted > 0.9 and 0.02 * sin(beat * 6 + i) or 0
        ball(side * 0.06, 0.12 + look, 0.035, 0.045)
    end
    color(magenta)
    blob {-0.42, 0, -0.2, 0.07, 0.2, 0.07, 0.42, 0, 0.2, -0.09, -0.2, -0.09}
    color(yellow)
    for i = 0, 4 do
        local t = (i / 5 + beat / 4) % 1
        dot(-0.32 + 0.64 * t, -0.005 - 0.028 * sin(math.pi * t), 5)
    end
    pop()
end}
