-- A jellyfish pushes itself up and sinks back. A fish wants to know what those threads are.
local scenery = require "scenery"

local curious = track {8, {0, 1.3}, {2.3, 0.42}, {2.9, 0.42}, {3.5, 0.26}, {4.6, 0.26}, {5.6, 1.3}, {7.5, 1.3}}
local touched, freed = 3.4, 4.6

local function squeeze(beat) return (max(0, sin(tau * beat / 4)) ^ 2 * 0.9 + 0.1 * sin(tau * beat / 4)) end

return {beats = 8, framesPerBeat = 20, draw = function(beat)
    local s = squeeze(beat)
    local y = 0.28 + 0.14 * sin(tau * (beat / 4 - 0.33))
    local x = 0.1 * sin(tau * beat / 8)
    local wide, high = 0.44 - 0.14 * s, 0.34 + 0.08 * s
    local isShocking = beat > touched and beat < freed
    local flash = isShocking and floor(beat * 3.5) % 2 or 0

    -- Each arm repeats what the bell did a moment ago.
    for i = -3, 3 do
        local arm = {}
        for k = 0, 6 do
            local late = beat - 0.32 * k
            local w = 0.44 - 0.14 * squeeze(late)
            local spread = i / 3.6 * (w * (1 - 0.05 * k) + 0.02 * k)
            arm[#arm + 1] = 0.1 * sin(tau * (late - 0.1 * k) / 8) + spread + 0.022 * k ^ 0.7 * sin(tau * (beat / 4 - k / 5) + i)
            arm[#arm + 1] = y - 0.03 - (0.13 + (i % 2) * 0.035) * k * (1 + 0.13 * s) + 0.02 * k * 0.3
        end
        color(flash == 1 and white or i % 2 == 0 and magenta or violet)
        curve(arm)
    end
    color(cyan)
    push()
    move(x, y)
    blob {-wide, -0.02, -wide, -0.02, -wide * 0.96, high * 0.42, -wide * 0.55, high * 0.87, 0, high, wide * 0.55,
        high * 0.87, wide * 0.96, high * 0.42,
        wide, -0.02, wide, -0.02, wide * 0.66, -0.075, wide * 0.33, -0.02, 0, -0.075, -wide * 0.33, -0.02,
            -wide * 0.66, -0.075}
    color(pink)
    for _, side in ipairs {-1, 1} do
        loop {side * wide * 0.2, high * 0.42, side * wide * 0.5, high * 0.5, side * wide * 0.36, high * 0.7,
            side * wide * 0.14, high * 0.62}
    end
    pop()
    -- It looks twice, touches, and leaves faster than it came.
    local fx, fy = curious(beat), -0.36
    if isShocking then fx, fy = fx + 0.015 * sin(tau * beat * 5), fy + 0.015 * cos(tau * beat * 5) end
    if isShocking then
        color(white)
        local spark = {}
        for i = 0, 15 do
            local r = (i % 2 == 0 and 0.32 or 0.21) * (1 + 0.1 * flash)
            spark[2 * i + 1], spark[2 * i + 2] = fx + 1.15 * r * cos(tau * (i + flash) / 16), fy + r * sin(tau * (i + flash) / 16)
        end
        shape(spark)
    end
    color(flash == 1 and cyan or yellow)
    scenery.fish(fx, fy, 0.2, beat < freed and -1 or 1, beat * (beat > freed and 4 or 1.5))
    if abs(fx) < 0.95 then
        color(white)
        circle(fx + 0.07 * (beat < freed and -1 or 1), fy + 0.015, isShocking and 0.03 or 0.018)
    end
end}
