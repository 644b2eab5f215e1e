local still = require "still"

return still.picture(function()
    color(violet, -0.5, 0.5, magenta, 0.4, -0.5)
    ball(0, 0, 0.5)
    push() turn(24)
    color(cyan, -0.9, 0, azure, 0.9, 0)
    curve(still.arc(0, 0, 0.92, 0.26, 147, 393))
    pop()
    color(yellow)
    ball(0.66, 0.66, 0.1)
end)
