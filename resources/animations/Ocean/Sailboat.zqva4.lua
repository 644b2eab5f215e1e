-- A small boat rides the swell under a gull.
local scenery = require "scenery"

return {beats = 8, framesPerBeat = 20, draw = function(beat)
    local function swell(x, shift) return 0.075 * sin(tau * (x / 2 * 1.5 - beat / 4) + (shift or 0)) end
    color(yellow)
    circle(0.55, 0.5, 0.17)
    for i = 0, 7 do
        local a = tau * (i + beat / 4) / 8
        local long = 0.27 + 0.03 * (i % 2)
        line {0.55 + 0.21 * cos(a), 0.5 + 0.21 * sin(a), 0.55 + long * cos(a), 0.5 + long * sin(a)}
    end
    -- The gull glides and beats its wings in turn.
    local gx, gy = -0.5 + 0.22 * sin(tau * beat / 8), 0.62 + 0.08 * sin(tau * beat / 4)
    local effort = ease(0.5, 1.5, beat % 4) - ease(2.5, 3.5, beat % 4)
    local flap = 0.07 * sin(tau * beat) * effort + 0.03
    color(white)
    curve {gx - 0.24, gy + flap * 0.6, gx - 0.12, gy + 0.05 + flap, gx, gy, gx, gy, gx + 0.12, gy + 0.05 + flap,
        gx + 0.24, gy + flap * 0.6}

    local y = -0.36 + swell(0)
    local roll = math.deg(math.atan((swell(0.25) - swell(-0.25)) / 0.5))
    push()
    move(0, y)
    turn(roll * 0.9)
    local wind = 0.05 + 0.02 * sin(tau * beat / 2)
    color(orange)
    line {0, 0.08, 0, 0.98}
    color(red)
    local flag = 0.03 * sin(tau * beat)
    curve {0, 0.97, 0, 0.97, -0.09, 0.95 + flag, -0.19, 0.96 - flag, -0.19, 0.96 - flag, -0.09, 0.9 + flag, 0, 0.89,
        0, 0.89}
    color(white)
    blob {0.03, 0.86, 0.03, 0.86, 0.24 + wind, 0.5, 0.42, 0.16, 0.42, 0.16, 0.2, 0.12 + wind * 0.3, 0.03, 0.14, 0.03,
        0.14, 0.03 + wind * 0.5, 0.5}
    color(cyan)
    blob {-0.03, 0.78, -0.03, 0.78, -0.15 + wind, 0.45, -0.4, 0.16, -0.4, 0.16, -0.2, 0.11 + wind * 0.3, -0.03, 0.14,
        -0.03, 0.14}
    color(red)
    blob {-0.46, 0.07, -0.46, 0.07, 0, 0.04, 0.52, 0.1, 0.52, 0.1, 0.34, -0.14, -0.34, -0.14}
    pop()

    color(azure)
    for i, depth in ipairs {-0.47, -0.66, -0.84} do
        local points = {}
        for k = 0, 10 do
            local x = -1 + 0.2 * k
            points[#points + 1], points[#points + 2] = x, depth + swell(x, i - 1) * (1 - 0.2 * (i - 1))
        end
        if i == 1 then
            local below = {table.unpack(points)}
            for _, v in ipairs {1, -1.1, -1, -1.1} do below[#below + 1] = v end
            cover(below)
        end
        curve(points)
    end
end}
