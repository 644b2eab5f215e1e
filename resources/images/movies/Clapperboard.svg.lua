local still = require "still"

return still.picture(function()
    move(0, -0.06) scale(0.94)
    color(cyan)
    shape {-0.84, -0.76, 0.84, -0.76, 0.84, 0.18, -0.84, 0.18}
    color(white)
    shape {-0.84, 0.2, 0.84, 0.2, 0.84, 0.42, -0.84, 0.42}
    for i = 0, 4 do line {-0.72 + 0.33 * i, 0.2, -0.56 + 0.33 * i, 0.42} end
    push() move(-0.84, 0.44) turn(12)
    shape {0, 0, 1.68, 0, 1.68, 0.22, 0, 0.22}
    for i = 0, 4 do line {0.28 + 0.33 * i, 0, 0.12 + 0.33 * i, 0.22} end
    pop()
    color(magenta)
    shape {-0.16, -0.02, -0.16, -0.56, 0.3, -0.29}
end)
