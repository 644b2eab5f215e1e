local emblem = require "emblem"
local still = require "still"

return emblem.coin("BCH", green, function()
    color(lime)
    turn(20)
    still.write("B", 0.02, -0.5, 1)
    for _, y in ipairs {0.5, -0.7} do
        line {-0.14, y, -0.14, y + 0.2}
        line {0.06, y, 0.06, y + 0.2}
    end
end)
