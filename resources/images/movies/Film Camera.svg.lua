local still = require "still"

return still.picture(function()
    color(azure)
    circle(-0.42, 0.5, 0.32)
    circle(0.26, 0.56, 0.26)
    color(white)
    circle(-0.42, 0.5, 0.09)
    circle(0.26, 0.56, 0.08)
    color(cyan)
    shape {-0.7, -0.36, 0.46, -0.36, 0.46, 0.24, -0.7, 0.24}
    color(magenta)
    shape {0.46, -0.14, 0.46, 0.06, 0.86, 0.24, 0.86, -0.34}
    color(yellow)
    line {-0.12, -0.36, -0.46, -0.92}
    line {-0.12, -0.36, 0.22, -0.92}
    line {-0.12, -0.36, -0.12, -0.86}
    color(red)
    circle(-0.5, 0.04, 0.08)
end)
