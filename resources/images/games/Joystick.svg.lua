local still = require "still"

return still.picture(function()
    color(azure)
    curve {-0.96, -0.34, -0.96, -0.34, -0.88, -0.8, -0.88, -0.8, 0.88, -0.8, 0.88, -0.8, 0.96, -0.34}
    blob {-0.96, -0.34, -0.96, -0.34, -0.64, -0.04, -0.64, -0.04, 0.64, -0.04, 0.64, -0.04, 0.96, -0.34, 0.96, -0.34}
    color(cyan)
    ball(-0.2, -0.16, 0.24, 0.07)
    color(white)
    shape {-0.25, -0.15, -0.1, 0.5, 0, 0.48, -0.15, -0.17}
    color(red)
    ball(-0.02, 0.66, 0.24)
    color(yellow)
    ball(0.32, -0.2, 0.12, 0.045)
    color(lime)
    ball(0.62, -0.2, 0.12, 0.045)
end)
