-- The sun lifts water from the sea, a cloud carries it to the mountain, and the river brings it home.
local scenery = require "scenery"

local cloud = track {16, {0, 0.55, 0.35, 0}, {1, 0.55, 0.38, 0.1}, {5, 0.5, 0.6, 1}, {9, -0.4, 0.66, 1.1}, {12.5,
    -0.48, 0.66, 0.5}, {13.8, -0.5, 0.68, 0}, {15, 0.5, 0.35, 0}}

return {beats = 16, framesPerBeat = 15, draw = function(beat)
    color(yellow)
    local warm = ease(0, 1, beat) - ease(4.5, 6, beat) + ease(15, 16, beat)
    circle(0.8, 0.76, 0.11)
    for i = 0, 8 do
        local a = tau * (i / 9 + beat / 16)
        local long = 0.17 + 0.06 * warm
        line {0.8 + 0.14 * cos(a), 0.76 + 0.14 * sin(a), 0.8 + long * cos(a), 0.76 + long * sin(a)}
    end

    color(violet)
    blob {-1.1, -0.6, -1.1, -0.6, -0.8, 0, -0.66, 0.12, -0.45, 0.4, -0.45, 0.4, -0.3, 0.14, -0.18, 0.04, 0.1, -0.6,
        0.1, -0.6}
    color(white)
    curve {-0.57, 0.23, -0.57, 0.23, -0.5, 0.16, -0.45, 0.22, -0.4, 0.15, -0.33, 0.21}

    -- The river runs as fast as the rain has filled it.
    local river = ease(9.5, 11, beat) - ease(14.4, 15.8, beat)
    if river > 0.02 then
        local points = {-0.42, 0.1, -0.36, -0.08, -0.3, -0.2, -0.16, -0.32, -0.12, -0.44, 0.06, -0.55}
        color(cyan)
        for _, side in ipairs {-1, 1} do
            local bank = {}
            for k = 1, #points, 2 do
                if (k - 1) / 10 <= ease(9.5, 11.4, beat) * 1.01 then
                    bank[#bank + 1] = points[k] + side * 0.028 * river * (1 + k / 8) + 0.008 * sin(tau * (beat - k / 5))
                    bank[#bank + 1] = points[k + 1]
                end
            end
            if #bank > 2 then curve(bank) end
        end
    end

    -- Vapour rises while the sun is strong.
    if warm > 0.05 then
        color(cyan)
        for i = 0, 2 do
            local points = {}
            local x, lift = 0.3 + 0.22 * i, 0.5 * ((beat * 0.5 + i / 3) % 1)
            for k = 0, 3 do
                points[#points + 1], points[#points + 2] = x + 0.035 * sin(tau * (k / 2.6 - beat)),
                    -0.45 + lift + 0.075 * k * warm
            end
            curve(points)
        end
    end

    local cx, cy, size = cloud(beat)
    if size > 0.06 then
        local rain = ease(8.6, 9.4, beat) - ease(12.6, 13.6, beat)
        if rain > 0.05 then
            color(azure)
            for i = 0, 5 do
                local t = (beat * 1.5 + i * 0.37) % 1
                local x, y = cx - 0.22 + 0.09 * i, cy - 0.12 - 0.34 * t
                line {x, y, x - 0.02, y - 0.07 * rain}
            end
        end
        color(white)
        push()
        move(cx, cy)
        scale(size * 0.9)
        blob {-0.34, -0.1, -0.4, 0.02, -0.27, 0.1, -0.27, 0.1, -0.2, 0.22, -0.04, 0.2, -0.04, 0.2, 0.08, 0.26, 0.2,
            0.12, 0.2, 0.12, 0.36, 0.1, 0.34, -0.08, 0.2, -0.12, -0.2, -0.12}
        pop()
    end

    color(azure)
    scenery.water(-0.56 - 0.02 * sin(tau * beat / 16), 0.025, 4, beat, 4)
    curve(scenery.sea(-0.72, 0.025, 3, beat, 8))
end}
