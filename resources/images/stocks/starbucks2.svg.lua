local emblem = require "emblem"

return emblem.of("SBUX", green, function()
    color(white)
    ring {-0.62, 0.35, 0.62, 0.35, 0.42, -1, -0.42, -1}
    color(green)
    ring {-0.7, 0.35, 0.7, 0.35, 0.58, 0.58, -0.58, 0.58}
    ring {-0.53, 0, 0.53, 0, 0.46, -0.5, -0.46, -0.5}
    color(cyan)
    curve {-0.2, 0.68, -0.1, 0.78, -0.24, 0.9, -0.14, 1.02}
    curve {0.2, 0.68, 0.3, 0.78, 0.16, 0.9, 0.26, 1.02}
end)
