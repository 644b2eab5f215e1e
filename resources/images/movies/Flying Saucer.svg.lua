local still = require "still"

return still.picture(function()
    color(lime, 0, 0, green, 0, -0.9)
    line {-0.3, 0.06, -0.62, -0.9}
    line {0.3, 0.06, 0.62, -0.9}
    curve {-0.62, -0.9, 0, -0.98, 0.62, -0.9}
    color(cyan)
    ball(0, 0.52, 0.36, 0.34)
    color(magenta)
    ball(0, 0.3, 0.9, 0.25)
    color(yellow)
    for i = -2, 2 do circle(0.3 * i, 0.19 + 0.02 * i * i, 0.055) end
    color(white)
    for i = 0, 2 do curve {-0.12 - 0.05 * i, -0.2 - 0.2 * i, 0, -0.24 - 0.2 * i, 0.12 + 0.05 * i, -0.2 - 0.2 * i} end
end)
