-- A drop's whole way: the sun lifts it from the sea, it sleeps in a cloud, falls on the mountain as snow, and comes home
-- by the stream.
local scenery = require "scenery"

local Sea = -0.62

-- Place and size.
local way = track {16, {0, 0.55, -0.5, 1}, {1, 0.55, -0.28, 1}, {2, 0.55, -0.5, 1}, {3, 0.55, -0.26, 1},
    {5.2, 0.45, 0.5, 0.72}, {6.2, 0.3, 0.56, 0.8}, {8.6, -0.56, 0.56, 0.8}, {9, -0.6, 0.5, 0.9}, {11, -0.62, 0.3, 0.9},
    {12, -0.46, 0.24, 1}, {12.7, -0.16, 0.02, 1}, {13.3, 0.1, -0.08, 1}, {13.9, 0.36, -0.12, 1}, {14.5, 0.55, -0.5, 1},
    {15.2, 0.55, -0.3, 1}}

local function face(size, isAsleep, isHappy)
    color(white)
    for side = -1, 1, 2 do
        if isAsleep then
            line {side * 0.4 * size - 0.12 * size, 0.05 * size, side * 0.4 * size + 0.12 * size, 0.05 * size}
        else
            line {side * 0.36 * size, -0.05 * size, side * 0.36 * size, 0.2 * size}
        end
    end
    color(pink)
    if isHappy then
        loop {-0.34 * size, -0.28 * size, 0, -0.34 * size, 0.34 * size, -0.28 * size, 0, -0.66 * size}
    else
        curve {-0.26 * size, -0.32 * size, 0, -0.44 * size, 0.26 * size, -0.32 * size}
    end
end

local function drop(beat, isHappy)
    local squash = 0.1 * sin(tau * beat)
    scale(1 + squash, 1 - squash)
    color(cyan)
    blob {0, 1.25, 0, 1.25, 0.36, 0.55, 0.72, -0.12, 0.5, -0.72, 0, -0.92, -0.5, -0.72, -0.72, -0.12, -0.36, 0.55}
    face(1, false, isHappy)
end

local function cloud(beat)
    color(white)
    blob {-1.5, -0.7, -1.85, -0.1, -1.25, 0.3, -1.25, 0.3, -0.9, 0.95, -0.1, 0.85, -0.1, 0.85, 0.5, 1.15, 1, 0.5,
        1, 0.5, 1.75, 0.35, 1.6, -0.55, 0.9, -0.75, -0.9, -0.75}
    face(0.9, beat < 8, false)
end

local function snowflake(beat)
    color(white)
    for i = 0, 5 do
        push() turn(60 * i + 12 * sin(tau * beat / 2))
        line {0, 0.75, 0, 1.5}
        line {-0.28, 1.36, 0, 1.08, 0.28, 1.36}
        pop()
    end
    color(azure)
    ball(0, 0, 0.75)
    face(0.85, false, true)
end

return {beats = 16, framesPerBeat = 24, draw = function(beat)
    local x, y, size = way(beat)
    -- The sun works as long as the drop rises.
    local warm = ease(2.4, 3.4, beat) - ease(5.4, 6.4, beat)
    if beat < 7 or beat > 14 then
        color(yellow)
        circle(-0.62, 0.62, 0.15)
        for i = 0, 7 do
            local a, long = tau * (i / 8 + beat / 16), 0.26 + 0.12 * warm + 0.04 * wave(beat)
            line {-0.62 + 0.2 * cos(a), 0.62 + 0.2 * sin(a), -0.62 + long * cos(a), 0.62 + long * sin(a)}
        end
    end
    if beat > 7.5 and beat < 14.8 then
        color(violet)
        curve {-1, -0.1, -0.86, 0.1, -0.62, 0.02, -0.62, 0.02, -0.4, -0.12, -0.2, -0.26, 0.06, -0.36, 0.3,
            -0.42, 0.5, Sea}
        if beat > 11.5 then -- the stream
            color(azure)
            for i = 0, 2 do
                local t = (beat + i / 3) % 1
                local sx, sy = lerp(-0.45, 0.35, t), lerp(-0.14, -0.46, t ^ 0.8)
                line {sx, sy, sx + 0.12, sy - 0.05}
            end
        end
    end
    push()
    move(x, y)
    scale(0.25 * size)
    if beat >= 5.2 and beat < 9 then
        cloud(beat)
    elseif beat >= 9 and beat < 11.5 then
        snowflake(beat)
    else
        turn(beat > 12 and beat < 14.2 and -14 or 0)
        drop(beat, beat > 11.5 or beat < 3.5)
    end
    pop()
    color(blue)
    scenery.water(Sea, 0.04, 3, beat, 4)
    if beat > 14.4 and beat < 15 then
        color(cyan)
        for side = -1, 1, 2 do
            local t = (beat - 14.4) / 0.6
            curve {0.55 + side * 0.15, Sea, 0.55 + side * (0.2 + 0.2 * t), Sea + 0.3 * sin(math.pi * t),
                0.55 + side * (0.3 + 0.3 * t), Sea}
        end
    end
end}
