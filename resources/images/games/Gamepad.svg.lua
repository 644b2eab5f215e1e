local still = require "still"

return still.picture(function()
    color(azure, -0.8, 0, magenta, 0.8, 0)
    blob {-0.4, 0.42, 0, 0.36, 0.4, 0.42, 0.72, 0.3, 0.9, -0.14, 0.88, -0.52, 0.68, -0.56, 0.4, -0.24, 0, -0.2, -0.4,
        -0.24, -0.68, -0.56, -0.88, -0.52, -0.9, -0.14, -0.72, 0.3}
    color(white)
    still.around(-0.46, 0.1, 1, function()
        ring {-0.05, 0.05, -0.05, 0.16, 0.05, 0.16, 0.05, 0.05, 0.16, 0.05, 0.16, -0.05, 0.05, -0.05, 0.05, -0.16,
            -0.05, -0.16, -0.05, -0.05, -0.16, -0.05, -0.16, 0.05}
    end)
    for i, c in ipairs {yellow, red, green, cyan} do
        color(c)
        circle(0.46 + 0.14 * sin(tau * i / 4), 0.1 + 0.14 * cos(tau * i / 4), 0.055)
    end
    color(white)
    circle(0, 0.14, 0.07)
end)
