local emblem = require "emblem"

return emblem.of("GOOGL", azure, function()
    color(yellow)
    shape {0.4, -0.28, 1, -0.85, 0.82, -1.02, 0.22, -0.46}
    color(azure)
    ball(-0.2, 0.28, 0.7)
    color(white)
    line {-0.55, 0.45, 0.15, 0.45}
    line {-0.55, 0.15, 0, 0.15}
end)
