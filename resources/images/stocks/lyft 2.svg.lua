local emblem = require "emblem"
local still = require "still"

return emblem.of("LYFT", pink, function()
    color(pink)
    shape {-0.9, -0.6, -0.95, 0.05, -0.62, 0.25, -0.4, 0.78, 0.4, 0.78, 0.62, 0.25, 0.95, 0.05, 0.9, -0.6}
    color(cyan)
    ring {-0.47, 0.25, -0.3, 0.62, 0.3, 0.62, 0.47, 0.25}
    color(yellow)
    still.both(function() ball(0.62, -0.12, 0.15) end)
    color(white)
    still.both(function() line {0.55, -0.6, 0.55, -0.9, 0.82, -0.9, 0.82, -0.6} end)
    line {-0.28, -0.3, 0.28, -0.3}
end)
