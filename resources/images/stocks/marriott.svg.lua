local emblem = require "emblem"
local still = require "still"

return emblem.of("MAR", red, function()
    color(yellow)
    shape(still.moon(0.85, 0.65, 0.32, 150))
    color(white)
    line {-1.3, 0.5, -1.3, -0.85}
    line {-1.3, -0.55, 1.3, -0.55, 1.3, -0.85}
    color(red)
    curve {-0.55, -0.5, -0.55, -0.5, -0.5, 0, -0.2, 0.1, 0.9, 0.05, 1.25, -0.15, 1.3, -0.5, 1.3, -0.5}
    color(cyan)
    ball(-0.9, -0.2, 0.28, 0.2)
end)
