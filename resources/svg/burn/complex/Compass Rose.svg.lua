local still = require "still"

-- A ray of the star: one half plain, the other one in the shade.
local function ray(length, width, shoulder, lines)
    shape {0, 0, -width, shoulder, 0, length, width, shoulder}
    line {0, 0, 0, length}
    for i = 1, lines - 1 do
        local y = length * i / lines
        line {0, y, width * min(y / shoulder, (length - y) / (length - shoulder)), y}
    end
end

return still.picture(function()
    for _, r in ipairs {0.8, 0.74, 0.71} do circle(0, 0, r) end
    still.around(0, 0, 72, function(i) line {0, i % 3 == 0 and 0.71 or 0.74, 0, 0.8} end)
    push() turn(11.25) still.around(0, 0, 16, function() ray(0.62, 0.035, 0.2, 0) end) pop()
    ball(0, 0, 0.52)
    circle(0, 0, 0.5)
    push() turn(22.5) still.around(0, 0, 8, function() ray(0.5, 0.05, 0.2, 10) end) pop()
    push() turn(45) still.around(0, 0, 4, function() ray(0.7, 0.085, 0.2, 18) end) pop()
    still.around(0, 0, 4, function() ray(0.84, 0.11, 0.15, 24) end)
    ball(0, 0, 0.07)
    circle(0, 0, 0.03)
    still.write("N", 0, 0.87, 0.12)
    still.write("S", 0, -0.99, 0.12)
    still.write("E", 0.92, -0.06, 0.12)
    still.write("W", -0.92, -0.06, 0.12)
end)
