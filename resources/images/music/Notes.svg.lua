local still = require "still"

return still.picture(function()
    color(cyan, -0.6, 0, magenta, 0.8, 0)
    shape {-0.3, 0.5, 0.66, 0.78, 0.66, 0.54, -0.3, 0.26}
    line {-0.3, 0.3, -0.3, -0.46}
    line {0.66, 0.6, 0.66, -0.2}
    push() move(-0.5, -0.5) turn(18) ball(0, 0, 0.22, 0.16) pop()
    push() move(0.46, -0.24) turn(18) ball(0, 0, 0.22, 0.16) pop()
    color(yellow)
    push() move(-0.74, 0.42) turn(18) ball(0, 0, 0.12, 0.09) pop()
    line {-0.63, 0.46, -0.63, 0.9}
    curve {-0.63, 0.9, -0.56, 0.74, -0.46, 0.66}
end)
