local still = require "still"

return still.picture(function()
    color(magenta, 0, 0.9, violet, 0, -0.4)
    still.both(function()
        curve {0, 0.92, 0.34, 0.8, 0.42, 0.46, 0.28, 0.18, 0.4, 0, 0.66, 0.02, 0.76, 0.2, 0.64, 0.28}
        curve {0.12, 0.12, 0.16, -0.12, 0.34, -0.3, 0.54, -0.26, 0.54, -0.12}
        curve {0, 0.08, 0, 0.08, 0.04, -0.16, 0.08, -0.36, 0.2, -0.42}
    end)
    color(yellow)
    still.both(function() circle(0.15, 0.42, 0.07, 0.1) end)
    color(white)
    still.write("OKTOMBI", 0, -0.88, 0.24)
end)
