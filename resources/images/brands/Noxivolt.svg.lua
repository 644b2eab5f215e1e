local still = require "still"

return still.picture(function()
    color(lime)
    curve {-0.26, 0.5, -0.26, 0.5, -0.28, 0.16, -0.14, 0, 0, -0.02, 0.14, 0, 0.28, 0.16, 0.26, 0.5, 0.26, 0.5, -0.26,
        0.5}
    line {-0.13, 0.5, -0.13, 0.76}
    line {0.13, 0.5, 0.13, 0.76}
    curve {0, -0.02, 0.02, -0.2, 0.2, -0.28, 0.46, -0.16, 0.62, 0.2, 0.5, 0.6}
    color(yellow)
    line {0.06, 0.42, -0.08, 0.24, 0.08, 0.26, -0.04, 0.1}
    color(white)
    still.write("NOXIVOLT", 0, -0.88, 0.26)
end)
