-- A bear stamps along and roars at a bee, which doesn't mind. Few poses, each of them heavy.
local animal = require "animal"

local build = {upper = 0.22, lower = 0.2, thick = 0.16, knee = 0.105, ankle = 0.078, sole = 0.045,
    ankleHeight = 0.08, paw = 0.11, foreShift = 0, hindShift = 0}
local gait = {stand = 0.62, reach = 0.3, lift = 0.13}
local ground = -0.62

-- Round, with a short snout and a brow that leaves no doubt. It is open towards the neck.
local function head(roar)
    local jaw = 0.19 * roar
    color(orange)
    ball(-0.07, 0.21, 0.07)
    local face = {-0.13, 0.17, 0.02, 0.2, 0.14, 0.13, 0.19, 0.06, 0.3, 0.03, 0.33, -0.03, 0.29, -0.08, 0.29, -0.08,
        0.11, -0.08, 0.11, -0.08, 0.27, -0.09 - jaw, 0.27, -0.09 - jaw, 0.22, -0.15 - jaw, 0.04, -0.2 - jaw / 3,
        -0.14, -0.15}
    coverBlob(face)
    curve(face)
    ball(0.3, 0, 0.03)
    color(red)
    line {0.03, 0.12, 0.13, 0.06}
    dot(0.06, 0.05, 6)
    if roar < 0.3 then return end
    color(white)
    line {0.28, -0.08, 0.26, -0.14, 0.23, -0.08}
    color(red)
    for i = -1, 1 do line {0.39, -0.14 + 0.09 * i, 0.39 + 0.11 * roar, -0.15 + 0.17 * i} end
end

-- Where the bee is from pose to pose: it teases, is blown away, and comes back.
local bee = {{0.66, 0.5}, {0.8, 0.42}, {0.9, 0.3}, {0.84, 0.46}, {0.7, 0.54}, {0.6, 0.46}, {0.8, 0.36}, {0.88, 0.44},
    {0.92, 0.5}, {0.86, 0.62}, {0.78, 0.68}, {0.86, 0.74}, {0.78, 0.8}, {0.7, 0.74}, {0.62, 0.78}, {0.56, 0.72},
    {0.48, 0.68}, {0.38, 0.6}, {0.46, 0.54}, {0.56, 0.58}}

local function drawBee(x, y, flap)
    color(white)
    for _, tilt in ipairs {-35 - 20 * flap, 25 + 20 * flap} do
        push()
        move(x, y + 0.03)
        turn(tilt)
        blob {0, 0, 0, 0, 0.035, 0.07, 0, 0.12, -0.035, 0.07}
        pop()
    end
    color(yellow)
    ball(x, y, 0.075, 0.05)
    line {x - 0.02, y + 0.045, x - 0.02, y - 0.045}
    line {x + 0.025, y + 0.045, x + 0.025, y - 0.045}
end

return {beats = 8, framesPerBeat = 2.5, draw = function(beat)
    move(-0.02, 0)
    scale(0.93)
    local t = beat / 4
    local stamp = abs(sin(tau * t))
    local roar = beat > 3 and wave(beat - 3, 4.4) ^ 0.5 * (beat < 7.4 and 1 or 0) or 0
    local hx, hy = -0.56, 0.02 - 0.02 * stamp
    local sx, sy = 0.02, 0.04 + 0.02 * stamp
    local headX, headY = sx + 0.42, sy + 0.06 + 0.16 * roar - 0.04 * stamp

    color(red)
    body(animal.leg(hx + 0.08, hy - 0.16, t + 0.75, build, gait, ground, -1), 0.02)
    body(animal.leg(sx + 0.08, sy - 0.18, t + 0.5, build, gait, ground, 1), 0.02)
    local limbs = {hx, hy + 0.04, 0.3, sx, sy + 0.04, 0.3, sx, sy + 0.16, 0.25, headX - 0.08, headY, 0.17,
        hx - 0.29, hy + 0.12, 0.05, hx - 0.32, hy + 0.1, 0.045}
    for _, leg in ipairs {animal.leg(hx - 0.04, hy - 0.16, t + 0.25, build, gait, ground, -1),
        animal.leg(sx, sy - 0.18, t, build, gait, ground, 1)} do
        table.move(leg, 1, #leg, #limbs + 1, limbs)
    end
    color(orange)
    body(limbs, 0.04)
    push()
    move(headX, headY)
    turn(-6 + 26 * roar)
    head(roar)
    pop()

    color(green)
    for i = 0, 3 do
        local x = 1.1 - (t + i) * 0.58 % 2.32
        line {x, -0.78, x + 0.05, -0.68, x + 0.08, -0.78, x + 0.14, -0.71, x + 0.16, -0.78}
    end
    local pose = floor(beat * 2.5 + 0.5)
    drawBee(bee[pose + 1][1], bee[pose + 1][2], pose % 2)
end}
