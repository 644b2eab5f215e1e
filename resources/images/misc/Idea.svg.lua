local still = require "still"

return still.picture(function()
    color(yellow)
    curve {-0.2, -0.44, -0.2, -0.44, -0.24, -0.14, -0.46, 0.12, -0.44, 0.5, -0.2, 0.74, 0, 0.78, 0.2, 0.74, 0.44, 0.5,
        0.46, 0.12, 0.24, -0.14, 0.2, -0.44, 0.2, -0.44}
    color(orange)
    curve {-0.08, -0.42, -0.1, 0, -0.2, 0.22, -0.06, 0.16, 0, 0.26, 0.06, 0.16, 0.2, 0.22, 0.1, 0, 0.08, -0.42}
    color(cyan)
    for i = 0, 2 do line {-0.2, -0.5 - 0.11 * i, 0.2, -0.5 - 0.11 * i} end
    curve {-0.12, -0.82, 0, -0.9, 0.12, -0.82}
    color(white)
    for i = -2, 2 do
        push() move(0, 0.3) turn(45 * i) line {0, 0.62, 0, 0.68} pop()
    end
end)
