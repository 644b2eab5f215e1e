local emblem = require "emblem"
local still = require "still"

return emblem.of("NVDA", lime, function()
    color(white)
    line {-1.45, 0.95, -1.45, -0.95}
    color(lime)
    ring {-1.28, -0.65, 1.45, -0.65, 1.45, 0.8, -1.28, 0.8}
    color(cyan)
    circle(0.66, 0.08, 0.58)
    loop(still.star(0.66, 0.08, 4, 0.46, 0.1))
    color(white)
    line {-0.95, 0.36, -0.2, 0.36}
    line {-0.95, -0.2, -0.2, -0.2}
end)
