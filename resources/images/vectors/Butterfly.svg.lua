local still = require "still"

return still.picture(function()
    still.both(function()
        color(magenta, 0, 0.6, azure, 0.9, 0)
        blob {0.05, 0.06, 0.05, 0.06, 0.3, 0.62, 0.72, 0.86, 0.94, 0.62, 0.8, 0.2, 0.5, 0.02}
        color(azure, 0.2, 0, cyan, 0.5, -0.8)
        blob {0.05, 0, 0.05, 0, 0.46, -0.02, 0.7, -0.26, 0.62, -0.66, 0.34, -0.78, 0.16, -0.42}
        color(yellow)
        circle(0.62, 0.5, 0.12)
        circle(0.42, -0.42, 0.09)
        color(white)
        curve {0.03, 0.34, 0.1, 0.58, 0.24, 0.74}
    end)
    color(white)
    blob {0, 0.36, 0.07, 0.2, 0.05, -0.1, 0, -0.5, -0.05, -0.1, -0.07, 0.2}
end)
