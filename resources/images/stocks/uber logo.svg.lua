local emblem = require "emblem"

return emblem.of("UBER", white, function()
    color(azure)
    curve {-1.3, -0.95, -0.6, -0.7, 0, -0.85}
    curve {0.35, -0.95, 0.8, -0.7, 1.3, -0.85}
    color(lime)
    blob {0, -0.75, 0, -0.75, 0.5, 0.05, 0.58, 0.45, 0.35, 0.88, 0, 1, -0.35, 0.88, -0.58, 0.45, -0.5, 0.05}
    color(white)
    circle(0, 0.45, 0.22)
end)
