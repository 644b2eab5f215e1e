-- A jellyfish pushes itself up and sinks back; fish pass below.
local scenery = require "scenery"

local function squeeze(beat) return (max(0, sin(tau * beat / 4)) ^ 2 * 0.9 + 0.1 * sin(tau * beat / 4)) end

return {beats = 8, framesPerBeat = 20, draw = function(beat)
    local s = squeeze(beat)
    local y = 0.28 + 0.14 * sin(tau * (beat / 4 - 0.33))
    local x = 0.1 * sin(tau * beat / 8)
    local wide, high = 0.44 - 0.14 * s, 0.34 + 0.08 * s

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
        color(i % 2 == 0 and magenta or violet)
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
    color(yellow)
    for i = 0, 1 do
        local t = (beat / 8 + i * 0.5) % 1
        scenery.fish(i == 0 and 1.2 - 2.4 * t or -1.2 + 2.4 * t, -0.62 - 0.2 * i + 0.03 * sin(tau * beat / 2), 0.14,
            i == 0 and -1 or 1, beat * 1.5)
    end
end}
