local still = require "still"

return still.picture(function()
    push() turn(-30)
    color(white)
    ball(0, 0.5, 0.36)
    color(azure)
    curve {-0.34, 0.62, 0, 0.56, 0.34, 0.62}
    curve {-0.34, 0.4, 0, 0.34, 0.34, 0.4}
    curve {-0.14, 0.83, -0.18, 0.5, -0.14, 0.17}
    curve {0.14, 0.83, 0.18, 0.5, 0.14, 0.17}
    color(magenta)
    shape {-0.27, 0.24, 0.27, 0.24, 0.25, 0.1, -0.25, 0.1}
    color(magenta, 0, 0.1, violet, 0, -0.8)
    shape {-0.23, 0.1, 0.23, 0.1, 0.12, -0.86, -0.12, -0.86}
    color(yellow)
    line {0, -0.1, 0, -0.28}
    pop()
    color(cyan)
    curve(still.arc(0.25, 0.43, 0.54, 0.54, -40, 20))
    curve(still.arc(0.25, 0.43, 0.54, 0.54, 100, 160))
end)
