local emblem = require "emblem"

return emblem.of("GPRO", azure, function()
    color(white)
    emblem.box(-0.95, -0.5, 0.95, 0.85, 0.16)
    color(azure)
    circle(0.32, 0.18, 0.46)
    circle(0.32, 0.18, 0.2)
    color(red)
    circle(-0.6, 0.55, 0.1)
    color(yellow)
    line {-0.3, -0.5, -0.3, -0.95, 0.3, -0.95, 0.3, -0.5}
end)
