local still = require "still"

return still.picture(function()
    push() turn(-38) move(0, -0.1)
    color(orange, 0, 0, red, 0, -0.9)
    blob {0, 0.12, 0.24, 0.1, 0.3, -0.06, 0.22, -0.24, 0.36, -0.42, 0.4, -0.64, 0.24, -0.84, 0, -0.88, -0.24, -0.84,
        -0.4, -0.64, -0.36, -0.42, -0.22, -0.24, -0.3, -0.06, -0.24, 0.1}
    color(yellow)
    ball(0, -0.26, 0.12)
    color(white)
    shape {-0.06, -0.2, 0.06, -0.2, 0.05, 0.78, -0.05, 0.78}
    line {-0.14, -0.6, 0.14, -0.6}
    color(orange)
    shape {-0.06, 0.78, 0.06, 0.78, 0.11, 1.02, -0.11, 1.02}
    for i = 0, 4 do
        color(cyan)
        line {-0.055, 0.1 + 0.14 * i, 0.055, 0.1 + 0.14 * i}
    end
    pop()
end)
