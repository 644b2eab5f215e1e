local still = require "still"

return still.picture(function()
    color(orange, -0.8, 0, yellow, 0.8, 0)
    blob {-0.84, 0.3, -0.84, 0.3, -0.6, 0.5, -0.6, 0.5, 0.52, 0.62, 0.52, 0.62, 0.6, 0.4, 0.6, 0.4}
    shape {-0.84, 0.34, 0.74, 0.34, 0.74, -0.66, -0.84, -0.66}
    color(white)
    shape {0.3, -0.02, 0.88, -0.02, 0.88, -0.32, 0.3, -0.32}
    color(cyan)
    ball(0.46, -0.17, 0.07)
    still.around(-0.3, -0.16, 6, function()
        line {0, 0, 0, 0.34}
        line {-0.09, 0.3, 0, 0.2, 0.09, 0.3}
    end)
end)
