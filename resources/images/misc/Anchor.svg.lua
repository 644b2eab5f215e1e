local still = require "still"

return still.picture(function()
    color(azure, 0, 0.9, cyan, 0, -0.9)
    circle(0, 0.74, 0.15)
    line {0, 0.59, 0, -0.84}
    line {-0.36, 0.36, 0.36, 0.36}
    curve {-0.7, -0.26, -0.56, -0.62, 0, -0.84, 0.56, -0.62, 0.7, -0.26}
    still.both(function() line {0.52, -0.3, 0.72, -0.16, 0.84, -0.4} end)
    color(yellow)
    curve {0.16, 0.8, 0.4, 0.7, 0.2, 0.44, -0.2, 0.2, -0.1, -0.04, 0.22, -0.14, 0.24, -0.4, -0.1, -0.5}
end)
