local emblem = require "emblem"

return emblem.of("MSFT", azure, function()
    color(azure)
    emblem.box(-1.2, -0.8, 1.2, 0.9, 0.1)
    line {-1.2, 0.5, 1.2, 0.5}
    color(red)
    circle(0.95, 0.7, 0.07)
    color(white)
    shape {0.05, 0.25, 0.05, -0.6, 0.25, -0.42, 0.42, -0.75, 0.58, -0.66, 0.42, -0.35, 0.68, -0.33}
end)
