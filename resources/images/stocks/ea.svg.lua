local emblem = require "emblem"

return emblem.of("EA", red, function()
    color(white)
    blob {-0.5, 0.65, 0, 0.55, 0.5, 0.65, 1, 0.5, 1.3, -0.2, 1.25, -0.8, 0.95, -0.85, 0.5, -0.35, 0, -0.3, -0.5,
        -0.35, -0.95, -0.85,
        -1.25, -0.8, -1.3, -0.2, -1, 0.5}
    color(cyan)
    line {-0.85, 0.15, -0.4, 0.15}
    line {-0.62, 0.38, -0.62, -0.08}
    color(red)
    circle(0.5, 0.02, 0.12)
    color(yellow)
    circle(0.78, 0.28, 0.12)
end)
