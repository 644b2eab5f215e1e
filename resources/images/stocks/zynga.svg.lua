local emblem = require "emblem"
local still = require "still"

return emblem.of("ZNGA", magenta, function()
    color(red)
    circle(-0.5, 0.5, 0.4)
    color(cyan)
    ring {0.5, 0.98, 0.95, 0.5, 0.5, 0.02, 0.05, 0.5}
    color(yellow)
    ring(still.star(-0.5, -0.55, 5, 0.48, 0.22))
    color(lime)
    emblem.box(0.12, -0.95, 0.88, -0.18, 0.1)
end)
