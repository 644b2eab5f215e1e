local emblem = require "emblem"

return emblem.of("DBX", azure, function()
    color(azure)
    loop {-0.95, -0.6, -1.3, -0.2, -0.95, 0.25, -0.6, 0.25, -0.35, 0.75, 0.2, 0.85, 0.6, 0.35, 1.1, 0.3, 1.3, -0.15,
        1, -0.6, 0,
        -0.62}
    color(white)
    line {0, -0.4, 0, 0.4}
    line {-0.28, 0.12, 0, 0.4, 0.28, 0.12}
end)
