local still = require "still"

-- A pointed leaf from one radius to another, with veins.
local function petal(from, to, width, veins)
    local middle = lerp(from, to, 0.45)
    blob {0, from, 0, from, width, middle, 0, to, 0, to, -width, middle}
    for i = 1, veins do
        local y = lerp(from, to, 0.2 + 0.5 * i / veins)
        local reach = width * 0.55 * (1 - 0.5 * i / veins)
        line {-reach, y + reach * 0.7, 0, y, reach, y + reach * 0.7}
    end
end

return still.picture(function()
    circle(0, 0, 0.97)
    still.around(0, 0, 48, function() line {0, 0.91, 0, 0.97} end)
    circle(0, 0, 0.91)
    still.around(0, 0, 16, function() curve(still.arc(0, 0.76, 0.149, 0.13, 0, 180)) end)
    still.around(0, 0, 16, function() petal(0.5, 0.84, 0.07, 4) end)
    push() turn(11.25) still.around(0, 0, 16, function() ball(0, 0.8, 0.022) end) pop()
    ball(0, 0, 0.62)
    circle(0, 0, 0.59)
    push() turn(22.5) still.around(0, 0, 8, function() petal(0.2, 0.58, 0.13, 0) end) pop()
    still.around(0, 0, 8, function()
        petal(0.16, 0.56, 0.11, 5)
        ball(0, 0.52, 0.012)
    end)
    ball(0, 0, 0.24)
    still.around(0, 0, 24, function() curve(still.arc(0, 0.2, 0.026, 0.034, 0, 180)) end)
    circle(0, 0, 0.2)
    still.around(0, 0, 12, function() loop {0, 0.04, 0, 0.04, 0.03, 0.12, 0, 0.18, 0, 0.18, -0.03, 0.12} end)
    circle(0, 0, 0.035)
end)
