local still = require "still"

return still.picture(function()
    -- The circle touches the square when sizes and keystone are right.
    color(white)
    ring {-0.9, -0.9, 0.9, -0.9, 0.9, 0.9, -0.9, 0.9}
    color(yellow)
    circle(0, 0, 0.9)
    color(cyan)
    line {-0.9, 0, 0.9, 0}
    line {0, -0.9, 0, 0.9}
    color(magenta)
    line {-0.9, -0.9, 0.9, 0.9}
    line {-0.9, 0.9, 0.9, -0.9}
end)
