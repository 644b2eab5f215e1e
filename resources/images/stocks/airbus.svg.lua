local emblem = require "emblem"

return emblem.of("AIR", azure, function()
    turn(14)
    color(azure)
    line {-0.95, 0.2, -1.2, 0.8, -1.4, 0.8, -1.4, 0.1}
    color(white)
    blob {-1.4, 0.1, -1.4, 0.1, -1, 0.2, 0.9, 0.2, 1.4, -0.05, 0.9, -0.2, -0.9, -0.15}
    color(azure)
    shape {0.4, -0.08, -0.5, -0.9, -0.8, -0.9, -0.25, -0.08}
end)
