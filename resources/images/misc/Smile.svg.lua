local still = require "still"

return still.picture(function()
    color(yellow)
    circle(0, 0, 0.9)
    color(white)
    still.both(function() circle(0.3, 0.26, 0.08, 0.15) end)
    color(orange)
    loop {-0.54, -0.14, -0.54, -0.14, 0, -0.24, 0.54, -0.14, 0.54, -0.14, 0.34, -0.52, 0, -0.64, -0.34, -0.52}
end)
