-- A bear stamps along and roars at every second step. Few poses, each of them heavy.
local animal = require "animal"

local build = {upper = 0.24, lower = 0.2, thick = 0.115, knee = 0.088, ankle = 0.068, sole = 0.045,
    ankleHeight = 0.08, paw = 0.1, foreShift = 0, hindShift = 0.02}
local gait = {stand = 0.62, reach = 0.36, lift = 0.15}

return {beats = 8, framesPerBeat = 2.5, draw = function(beat)
    local t = beat / 4
    local stamp = abs(sin(tau * t))
    local roar = beat >= 4 and wave(beat - 4, 4) ^ 0.6 or 0
    local ground = -0.68
    local hx, hy = -0.46, 0.02 - 0.03 * stamp
    local sx, sy = 0.18, 0.06 + 0.03 * stamp
    local headX, headY = sx + 0.34 + 0.03 * roar, sy + 0.02 + 0.15 * roar - 0.05 * stamp

    color(violet)
    body(animal.leg(hx + 0.1, hy - 0.1, t + 0.75, build, gait, ground, -1), 0.02)
    body(animal.leg(sx + 0.08, sy - 0.14, t + 0.5, build, gait, ground, 1), 0.02)
    color(orange)
    body({hx, hy, 0.235, sx, sy, 0.235, sx - 0.02, sy + 0.1, 0.17, headX, headY, 0.155, hx - 0.22, hy + 0.06, 0.05,
        hx - 0.24, hy + 0.05, 0.05}, 0.05)
    -- Jaws, teeth and a brow that leaves no doubt.
    push()
    move(headX, headY)
    turn(26 * roar)
    local open = 0.02 + 0.13 * roar
    blob {0.06, 0.09, 0.06, 0.09, 0.2, 0.06, 0.31, 0.02, 0.31, -0.04, 0.31, -0.04, 0.16, -0.035, 0.03, -0.05, 0.03,
        -0.05}
    blob {0.03, -0.05, 0.03, -0.05, 0.14, -0.05 - open, 0.25, -0.05 - open, 0.26, -0.09 - open, 0.12, -0.13 - open, 0,
        -0.13, 0, -0.13}
    ball(-0.06, 0.15, 0.055)
    color(red)
    line {0.02, 0.1, 0.13, 0.045}
    dot(0.07, 0.035, 6)
    if roar > 0.3 then
        color(white)
        line {0.28, -0.04, 0.26, -0.1, 0.24, -0.04}
        line {0.2, -0.05 - open, 0.22, 0.01 - open, 0.24, -0.05 - open}
    end
    pop()
    if roar > 0.7 then
        color(red)
        for i = -1, 1 do
            local a = math.rad(24 + 26 * i)
            line {headX + 0.4 * cos(a), headY + 0.08 + 0.4 * sin(a), headX + 0.55 * cos(a),
                headY + 0.08 + 0.55 * sin(a)}
        end
    end
    color(orange)
    body(animal.leg(hx, hy - 0.08, t + 0.25, build, gait, ground, -1), 0.02, {hx, hy, 0.17})
    body(animal.leg(sx, sy - 0.12, t, build, gait, ground, 1), 0.02, {sx, sy, 0.18})
    color(green)
    for i = 0, 3 do
        local x = 1.1 - (beat / 4 * 0.58 + i * 0.58) % 2.32
        line {x, -0.76, x + 0.05, -0.66, x + 0.08, -0.76, x + 0.14, -0.69, x + 0.16, -0.76}
    end
end}
