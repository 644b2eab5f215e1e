local emblem = require "emblem"

return emblem.of("F", azure, function()
    color(azure)
    ring {-1.45, -0.45, -1.45, 0.1, -0.15, 0.1, -0.15, 0.65, 0.5, 0.65, 0.8, 0.12, 1.35, 0, 1.45, -0.45}
    color(white)
    ball(-0.85, -0.45, 0.3)
    ball(0.85, -0.45, 0.3)
    color(cyan)
    ring {0.02, 0.14, 0.02, 0.5, 0.4, 0.5, 0.6, 0.14}
end)
