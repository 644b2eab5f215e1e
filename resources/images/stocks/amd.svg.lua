local emblem = require "emblem"
local still = require "still"

return emblem.of("AMD", red, function()
    color(yellow)
    still.around(0, 0, 4, function() line(emblem.comb(-0.65, 0.65, 0.66, 0.95, 3)) end)
    color(red)
    ring {-0.36, -0.36, 0.36, -0.36, 0.36, 0.36, -0.36, 0.36}
end)
