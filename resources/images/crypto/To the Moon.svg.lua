local still = require "still"

return still.picture(function()
    color(white)
    ball(0.52, 0.5, 0.42)
    color(azure)
    circle(0.62, 0.66, 0.09)
    circle(0.66, 0.36, 0.07)
    push() move(-0.2, -0.2) turn(-45)
    color(red, 0, -0.4, yellow, 0, -0.85)
    curve {-0.12, -0.4, -0.12, -0.4, -0.16, -0.6, 0, -0.88, 0, -0.88, 0.16, -0.6, 0.12, -0.4, 0.12, -0.4}
    color(magenta)
    still.both(function() line {0.2, -0.1, 0.4, -0.34, 0.36, -0.5, 0.15, -0.36} end)
    color(cyan)
    blob {0, 0.62, 0, 0.62, 0.22, 0.2, 0.2, -0.1, 0.14, -0.4, 0.14, -0.4, -0.14, -0.4, -0.14, -0.4, -0.2, -0.1, -0.22,
        0.2}
    color(yellow)
    ball(0, 0.14, 0.09)
    pop()
end)
