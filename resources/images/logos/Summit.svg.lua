local still = require "still"

return still.picture(function()
    color(cyan)
    ring(still.star(0, 0, 6, 0.94))
    color(white)
    shape {-0.66, -0.42, -0.1, 0.5, 0.46, -0.42}
    color(white)
    line {-0.31, 0.16, -0.2, 0.04, -0.1, 0.16, 0, 0.04, 0.11, 0.16}
    color(azure)
    line {0.21, 0, 0.32, 0.16, 0.66, -0.42, 0.46, -0.42}
    color(yellow)
    ball(0.38, 0.44, 0.12)
end)
