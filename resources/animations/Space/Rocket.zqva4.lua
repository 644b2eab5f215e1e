-- A rocket lifts off, races past the stars, and comes back to its place on a column of fire.
local scenery = require "scenery"

local height = track {16, {0, 0}, {2, 0}, {4, 0.5}, {6, 1.7}, {8.4, 2.7}, {10.4, 1.6}, {12, 0.5}, {13.3, 0.08}, {14, 0}}

return {beats = 16, framesPerBeat = 15, draw = function(beat)
    -- The picture follows it from a certain height.
    local altitude = height(beat)
    local h = 0.42 * (1 - math.exp(-altitude / 0.42))
    local scroll = altitude - h
    local isFiring = beat > 0.8 and beat < 7 or beat > 9.6 and beat < 13.9
    local shake = (beat > 0.8 and beat < 2.4) and 0.006 * sin(97 * beat) or 0

    color(white)
    for i, star in ipairs {{-0.75, 0.62}, {0.72, 0.74}, {-0.4, 0.3}, {0.82, 0.12}, {-0.84, -0.06}} do
        local size = 0.022 + 0.016 * sin(tau * beat / 4 + i * 1.7)
        scenery.star(star[1], (star[2] - scroll * 2 / 1.5 + 1) % 2 - 1, size)
    end
    color(yellow)
    push()
    move(0.62, 0.46 - 0.3 * scroll)
    blob {-0.03, 0.17, -0.03, 0.17, 0.12, 0.08, 0.12, -0.1, -0.03, -0.17, -0.03, -0.17, 0.04, -0.07, 0.04, 0.07}
    pop()

    push()
    move(shake, -0.3 + h)
    if isFiring then
        local flicker = 0.06 * sin(61 * beat) + 0.04 * sin(37 * beat)
        local long = (h < 0.02 and 0.12 or 0.34) + flicker
        color(red, 0, -0.3, yellow, 0, -0.3 - long)
        blob {-0.09, -0.34, -0.09, -0.34, -0.12, -0.36 - long * 0.4, 0, -0.36 - long, 0, -0.36 - long, 0.12,
            -0.36 - long * 0.4, 0.09, -0.34, 0.09, -0.34}
    end
    color(red)
    for _, side in ipairs {-1, 1} do
        blob {side * 0.12, -0.08, side * 0.12, -0.08, side * 0.27, -0.24, side * 0.28, -0.42, side * 0.28, -0.42,
            side * 0.2, -0.33, side * 0.11, -0.3, side * 0.11, -0.3}
    end
    color(white)
    blob {0, 0.52, 0, 0.52, 0.13, 0.3, 0.165, 0.05, 0.12, -0.3, 0.12, -0.3, -0.12, -0.3, -0.12, -0.3, -0.165, 0.05,
        -0.13, 0.3}
    color(red)
    curve {-0.125, 0.31, 0, 0.28, 0.125, 0.31}
    color(cyan)
    ball(0, 0.1, 0.07)
    pop()

    -- Smoke runs along the ground while the fire reaches it.
    local function puff(start, length)
        local t = clamp((beat - start) / length, 0, 1)
        if t <= 0 or t >= 1 then return end
        for _, side in ipairs {-1, 1} do
            for i = 1, 3 do
                local r = 0.09 * i ^ 0.5 * sin(math.pi * t) ^ 0.7
                ball(side * (0.1 + 0.26 * i * ease(0, 1, t) ^ 0.6), -0.74 + r * 0.7 - scroll, r, r * 0.8)
            end
        end
    end
    color(violet)
    puff(0.8, 3.6)
    puff(12, 3.6)
    color(azure)
    local ground = -0.72 - scroll
    if ground > -1 then
        line {-1, ground, -0.3, ground, -0.22, ground - 0.06, 0.22, ground - 0.06, 0.3, ground, 1, ground}
    end
end}
