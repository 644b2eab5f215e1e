local still = require "still"

return still.picture(function()
    color(orange)
    blob {-0.56, 0.1, -0.56, 0.1, 0.36, 0.1, 0.36, 0.1, 0.3, -0.4, 0.12, -0.66, 0.12, -0.66, -0.32, -0.66, -0.32,
        -0.66, -0.5, -0.4}
    curve {0.36, 0, 0.6, 0.04, 0.64, -0.2, 0.5, -0.38, 0.27, -0.42}
    color(white)
    curve {-0.86, -0.72, -0.4, -0.84, 0.2, -0.84, 0.66, -0.72}
    color(cyan)
    for i = -1, 1 do
        local x = -0.1 + 0.24 * i
        curve {x, 0.24, x + 0.08, 0.38, x - 0.06, 0.54, x + 0.06, 0.72, x, 0.86}
    end
end)
