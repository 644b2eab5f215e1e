local still = require "still"

local growth = 0.176 -- of the radius' logarithm in a radian: three times as wide after a round

local function at(angle, part)
    local r = 0.0188 * math.exp(growth * angle)
    local inner = r * math.exp(-growth * tau)
    r = lerp(inner, r, part)
    return r * cos(angle) + 0.07, r * sin(angle) + 0.25
end

local function spiral(from, to, part)
    local points = {}
    for i = 0, 90 do
        local x, y = at(lerp(from, to, i / 90), part)
        points[#points + 1] = x
        points[#points + 1] = y
    end
    return points
end

return still.picture(function()
    local last = tau * 3.85
    curve(spiral(tau * 1.3, last, 1))
    -- The walls of the chambers bend towards the opening.
    local angle = tau * 1.8
    while angle < last - 1.9 do
        local wall = {}
        for i = 0, 8 do
            local x, y = at(angle - 0.42 * sin(tau / 2 * i / 8), i / 8)
            wall[#wall + 1] = x
            wall[#wall + 1] = y
        end
        curve(wall)
        angle = angle + 0.21
    end
    -- Stripes on the outer shell.
    for i = 0, 16 do
        local a = last - 1.85 + i * 0.11
        local stripe = {}
        for k = 0, 6 do
            local x, y = at(a + 0.12 * k / 6, 1 - 0.42 * (0.7 + 0.3 * sin(i * 2.1)) * k / 6)
            stripe[#stripe + 1] = x
            stripe[#stripe + 1] = y
        end
        curve(stripe)
    end
    local mouth = {}
    for i = 0, 8 do
        local x, y = at(last + 0.16 * sin(tau / 2 * i / 8), i / 8)
        mouth[#mouth + 1] = x
        mouth[#mouth + 1] = y
    end
    curve(mouth)
end)
