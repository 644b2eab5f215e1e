-- A horse at full stretch: hind legs, fore legs, a moment in the air, and sometimes a longer one.
local animal = require "animal"

local build = {upper = 0.3, lower = 0.27, thick = 0.075, knee = 0.034, ankle = 0.022, sole = 0.024,
    ankleHeight = 0.09, paw = 0.035,
    foreShift = 0.05, hindShift = 0.02}
local fore = {stand = 0.24, reach = 0.66, lift = 0.24}
local hind = {stand = 0.26, reach = 0.62, lift = 0.2}

-- Something on the ground that passes below the horse at a beat, as fast as its hooves go.
local function passing(beat, moment) return 2.7 * ((moment - beat + 4) % 8 - 4) end

return {beats = 8, framesPerBeat = 24, draw = function(beat)
    local t = beat
    local leap = clamp((beat - 4.2) / 1.1, 0, 1)
    local high = 4 * leap * (1 - leap)
    local x = passing(beat, 4.76)
    if abs(x) < 1.4 then
        color(white)
        for _, side in ipairs {-1, 1} do line {x + 0.13 * side, -0.8, x + 0.13 * side, -0.42} end
        color(red)
        for i = 0, 1 do
            local y = -0.5 - 0.17 * i
            shape {x - 0.2, y - 0.035, x - 0.2, y + 0.035, x + 0.2, y + 0.035, x + 0.2, y - 0.035}
        end
    end
    color(green)
    for i = 0, 7 do
        local tuft = passing(beat, i + 0.3 * (i % 3))
        if abs(tuft) < 1.1 then line {tuft - 0.05, -0.74, tuft - 0.03, -0.82, tuft, -0.7, tuft + 0.03, -0.82, tuft + 0.05, -0.75} end
    end
    move(0.02, -0.13 + 0.42 * high)
    scale(0.9)
    turn(24 * (1 - 2 * leap) * min(1, 4 * high))
    local rock = sin(tau * (t + 0.1))
    local ground = -0.72
    local rise = 0.05 * sin(tau * (t - 0.02)) + 0.02
    -- Croup and withers seesaw; the neck works against them.
    local hx, hy = -0.36 - 0.015 * rock, 0.02 + rise - 0.045 * rock
    local sx, sy = 0.26 + 0.015 * rock, 0.04 + rise + 0.045 * rock
    local nod = 0.05 * sin(tau * (t + 0.3))
    local px, py = sx + 0.27 + nod * 0.4, sy + 0.36 - nod
    local mx, my = px + 0.22, py - 0.13 - nod * 0.7

    color(blue)
    body(animal.leg(hx + 0.04, hy - 0.08, t + 0.10, build, hind, ground, -1), 0.012)
    body(animal.leg(sx + 0.02, sy - 0.1, t + 0.66, build, fore, ground, 1), 0.012)

    -- Tail and mane stream behind.
    local function flow(x, y, length, amount, shift)
        local line = {}
        for i = 0, 5 do
            local s = i / 5
            line[#line + 1] = x - length * s
            line[#line + 1] = y - length * 0.35 * s * s + amount * s * sin(tau * (t - 0.55 * s + shift))
        end
        return line
    end
    color(yellow)
    curve(flow(hx - 0.12, hy + 0.1, 0.42, 0.06, 0))
    curve(flow(hx - 0.13, hy + 0.05, 0.36, 0.06, 0.06))
    for i = 0, 3 do
        local s = i / 3
        curve(flow(lerp(sx + 0.0, px - 0.04, s), lerp(sy + 0.16, py + 0.07, s), 0.15, 0.025, 0.3 - 0.1 * i))
    end

    color(cyan)
    body({hx, hy, 0.15, lerp(hx, sx, 0.5), lerp(hy, sy, 0.5) - 0.02, 0.125, lerp(hx, sx, 0.5), lerp(hy, sy,
        0.5) - 0.02, 0.125, sx, sy, 0.145,
        sx + 0.04, sy + 0.06, 0.11, px, py, 0.062, px, py, 0.062, mx, my, 0.036, px - 0.015, py + 0.06, 0.022,
            px - 0.005, py + 0.115, 0.006},
        0.05)
    dot(px + 0.07, py - 0.005, 4)
    for _, leg in ipairs {{hx, hy - 0.06, t, hind, -1}, {sx, sy - 0.08, t + 0.54, fore, 1}} do
        local x, y = leg[1], leg[2]
        body(animal.leg(x, y, leg[3], build, leg[4], ground, leg[5]), 0.012, {x, y + 0.03, 0.105})
    end
end}
