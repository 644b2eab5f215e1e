local still = require "still"

return still.picture(function()
    color(red)
    circle(-0.08, -0.08, 0.8)
    color(white)
    circle(-0.08, -0.08, 0.54)
    color(red)
    circle(-0.08, -0.08, 0.28)
    push() move(-0.08, -0.08) turn(-45)
    color(yellow)
    line {0, 0, 0, 0.84}
    color(cyan)
    shape {0, 0.84, 0.13, 0.96, 0.13, 1.24, 0, 1.12, -0.13, 1.24, -0.13, 0.96}
    pop()
end)
