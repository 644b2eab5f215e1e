local still = require "still"

-- A ray of the star: one half plain, the other one in the shade of a zigzag that is burned in one go.
local function ray(length, width, shoulder, turns)
    shape {0, 0, -width, shoulder, 0, length, width, shoulder}
    line {0, 0, 0, length}
    local shade = {}
    for i = 1, turns - 1 do
        local y = length * i / turns
        shade[#shade + 1] = i % 2 * width * min(y / shoulder, (length - y) / (length - shoulder))
        shade[#shade + 1] = y
    end
    if turns > 0 then line(shade) end
end

return still.picture(function()
    circle(0, 0, 0.81)
    still.battlement(0.73, 0.77, 36)
    circle(0, 0, 0.69)
    push() turn(11.25) still.around(0, 0, 16, function() ray(0.63, 0.035, 0.2, 0) end) pop()
    ball(0, 0, 0.5)
    push() turn(22.5) still.around(0, 0, 8, function() ray(0.46, 0.06, 0.2, 0) end) pop()
    push() turn(45) still.around(0, 0, 4, function() ray(0.69, 0.085, 0.2, 30) end) pop()
    still.around(0, 0, 4, function() ray(0.84, 0.11, 0.15, 40) end)
    ball(0, 0, 0.07)
    circle(0, 0, 0.03)
    still.write("N", 0, 0.87, 0.12)
    still.write("S", 0, -0.99, 0.12)
    still.write("E", 0.92, -0.06, 0.12)
    still.write("W", -0.92, -0.06, 0.12)
end)
