local emblem = require "emblem"

return emblem.of("TSLA", red, function()
    color(red)
    loop {-1.45, -0.62, -1.45, -0.62, -1.4, -0.1, -0.75, 0.05, -0.2, 0.4, 0.4, 0.38, 0.95, 0, 1.4, -0.15, 1.45, -0.62,
        1.45, -0.62}
    color(white)
    ball(-0.85, -0.62, 0.28)
    ball(0.85, -0.62, 0.28)
    color(yellow)
    ring {0.12, 1, -0.25, 0.1, 0.02, 0.14, -0.12, -0.45, 0.28, 0.32, 0, 0.28}
end)
